/*
 * Gathers what the core contributes, its catalogues and the descriptors of its event classes, in
 * one constant table that refers to the foundation module.
 */
#include "core/Module.h"

#include "core/HardwareEvent.h"

// Each catalogue is defined in the source it belongs to; these declarations must match the
// definitions in name and type.
extern const Catalogue actionCatalogue, calibrationLibraryCatalogue, eventNotifierCatalogue, hardwareAlarmCatalogue,
    serverSettingsCatalogue, sourcesCatalogue;

// With constinit the build fails unless the table is ready before dynamic initialisation. Event
// classes with an id of their own are listed; the alarm structs share the descriptor of
// ZCoreDeviceHardwareAlarmEvent.
constinit const Module coreModule{
    "core",
    {&foundationModule},
    {&actionCatalogue, &calibrationLibraryCatalogue, &eventNotifierCatalogue, &hardwareAlarmCatalogue,
     &serverSettingsCatalogue, &sourcesCatalogue},
    {&ZCoreEvent::descriptor, &ZCoreFaultEvent::descriptor, &ZCoreIgnoredFaultEvent::descriptor,
     &ZCoreDeviceFaultEvent::descriptor, &ZCoreInterfaceFaultEvent::descriptor, &ZCoreCoreFaultEvent::descriptor,
     &ZCoreComponentFaultEvent::descriptor, &ZCoreFatalFaultEvent::descriptor, &ZCoreErrorStateEvent::descriptor,
     &ZCoreDeviceErrorStateEvent::descriptor, &ZCoreIgnoredDeviceErrorStateEvent::descriptor,
     &ZCoreCascadingDeviceErrorStateEvent::descriptor, &ZCoreCascadingInterfaceErrorStateEvent::descriptor,
     &ZCorePerformanceEvent::descriptor, &ZCoreActionOverloadEvent::descriptor, &ZCoreDeviceHardwareEvent::descriptor,
     &ZCoreDeviceHardwareConfigurationChangeEvent::descriptor, &ZCoreDeviceHardwareStatusChangeEvent::descriptor,
     &ZCoreDeviceHardwareAlarmEvent::descriptor}};
