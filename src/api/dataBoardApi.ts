import { request } from '@/utils/request'

export const getcustomer = () => request({ url: '/contract/databoard/getcustomer' })
export const getdataboard = () => request({ url: '/contract/databoard/getdataboard' })
export const getdqzj = () => request({ url: '/contract/databoard/getdqzj' })
export const getfz = () => request({ url: '/contract/databoard/getfz' })
export const getqyjl = () => request({ url: '/contract/databoard/getqyjl' })
export const getserviceprovider = () => request({ url: '/contract/databoard/getserviceprovider' })
export const getsupplier = () => request({ url: '/contract/databoard/getsupplier' })
export const getworker = () => request({ url: '/contract/databoard/getworker' })
export const getxmz = () => request({ url: '/contract/databoard/getxmz' })
