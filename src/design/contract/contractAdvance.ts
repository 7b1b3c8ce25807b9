import { getBidorderProjectData } from '@/api/bidOrderApi'
import type { CtXyOrder } from '@/api/ctXyOrderApi'
import type { CtXySignContract } from '@/api/ctXySignContractApi'
import { getParamConfig } from '@/api/procurementApi'
import { getProvider, type PartnerCompany } from '@/api/providerApi'
import { getSupplier } from '@/api/supplierApi'

const ofParty = (
  { baileeName, baileePhone, baileeMailbox, businessEntity, businessPhone }: PartnerCompany,
  address?: string,
): Partial<CtXySignContract> => ({
  upkeepResponsiblePerson: baileeName,
  bProjectManager: baileeName,
  bRepresent: baileeName,
  projectManagerPhone: baileePhone,
  bTelephone: baileePhone,
  projectManagerEmail: baileeMailbox,
  recipientContactWay: `${baileeName ?? ''}-${baileePhone ?? ''}`,
  addressForService: address,
  detailedAddress: address,
  bParentAddress: address,
  bAddress: address,
  bLegalPerson: businessEntity,
  bLegalPhone: businessPhone,
})

/** Fills into a contract what its order, the project and the party's record tell, each as soon as it is known. */
export function fillInAdvance(contract: Partial<CtXySignContract>, order: CtXyOrder) {
  const { orderCode, projectName, projectAddress, contractAmount, projectId, xyId } = order
  const isOf = (type: string) => sameCode(order.xyType, type)
  const party = isOf('1') ? order.busServiceProvider : isOf('2') ? order.busSupplier : undefined
  const fill = (values: Partial<CtXySignContract>) => void Object.assign(contract, values)

  fill({
    code: orderCode,
    partyB: party?.companyName,
    totalContractPriceNum: contractAmount,
    entryName: projectName,
    projectName,
    projectAddress,
    deliveryLocation: projectAddress,
  })
  const requests = [getParamConfig().then(({ data }) => fill({ partyA: data }))]
  if (projectId) {
    requests.push(
      getBidorderProjectData(projectId).then(
        ({ data: { projectDirectorName, projectDirectorPhone, address } }) =>
          fill({
            upkeepManager: projectDirectorName,
            aProjectManager: projectDirectorName,
            aRepresent: projectDirectorName,
            aAddress: address,
            aTelephone: projectDirectorPhone,
          }),
      ),
    )
  }
  if (xyId && isOf('1'))
    requests.push(getProvider(xyId).then(({ data }) => fill(ofParty(data, data.serviceAddress))))
  if (xyId && isOf('2'))
    requests.push(getSupplier(xyId).then(({ data }) => fill(ofParty(data, data.supplierAddress))))
  // What can't be had is filled in by hand; its message has been shown.
  return Promise.allSettled(requests)
}
