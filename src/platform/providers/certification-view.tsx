export { StandInCertification as CertificationView } from './stand-in-certification'
