/*
 * Drafts a contract from its order. What the order itself holds is assigned at once; the lookups
 * for party A, the project and the party's own record then run side by side, and each hands its
 * values to fillLater. The contract is changed in place, and the returned promise settles once
 * every lookup has ended, whether it failed or not.
 */
import { getBidorderProjectData } from '@/api/bidOrderApi'
import type { CtXyOrder } from '@/api/ctXyOrderApi'
import type { CtXySignContract } from '@/api/ctXySignContractApi'
import { getParamConfig } from '@/api/procurementApi'
import { getProvider, type PartnerCompany } from '@/api/providerApi'
import { getSupplier } from '@/api/supplierApi'
import { fillLater } from '@/utils/fillLater'

/**
 * One contact fills several roles of side B. The dash stays when a part is missing: without a
 * name, phone 123 gives "-123", and without both "-" is left.
 */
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
  // Types other than 1 and 2 have no company here: partyB is then undefined, and no party record
  // is asked for below.
  const party = isOf('1') ? order.busServiceProvider : isOf('2') ? order.busSupplier : undefined
  const fill = (values: Promise<Partial<CtXySignContract>>) => fillLater(contract, values)

  // The project's name and address go in twice because contract types 1 and 2 show entryName and
  // deliveryLocation, while type 3 shows projectName and projectAddress.
  Object.assign(contract, {
    code: orderCode,
    partyB: party?.companyName,
    totalContractPriceNum: contractAmount,
    entryName: projectName,
    projectName,
    projectAddress,
    deliveryLocation: projectAddress,
  } satisfies Partial<CtXySignContract>)
  const requests = [fill(getParamConfig().then(({ data }) => ({ partyA: data })))]
  if (projectId) {
    requests.push(
      fill(
        getBidorderProjectData(projectId).then(
          ({ data: { projectDirectorName, projectDirectorPhone, address } }) => ({
            upkeepManager: projectDirectorName,
            aProjectManager: projectDirectorName,
            aRepresent: projectDirectorName,
            aAddress: address,
            aTelephone: projectDirectorPhone,
          }),
        ),
      ),
    )
  }
  // The order's type decides whether xyId is the id of a provider or of a supplier, so it must not
  // be looked up without checking the type.
  if (xyId && isOf('1'))
    requests.push(fill(getProvider(xyId).then(({ data }) => ofParty(data, data.serviceAddress))))
  if (xyId && isOf('2'))
    requests.push(fill(getSupplier(xyId).then(({ data }) => ofParty(data, data.supplierAddress))))
  // What can't be had is filled in by hand; its message has been shown.
  return Promise.allSettled(requests)
}
