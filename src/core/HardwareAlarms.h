/*
 * Lists the hardware alarms as compile-time rows, each with a number and a text template. The
 * number is what an alarm event carries as its code, and HardwareEvent.cpp puts the same table
 * into a catalogue. The names in the placeholders are spelled again in the constructors of the
 * alarm events, so a name has to change in both places: ${Sensor} belongs to a parameter stored as
 * $Sensor="3".
 */
#pragma once

#include "foundation/Catalogue.h"

/* The object has to stay constexpr, because HardwareEvent.h uses its rows as template arguments,
   where a row converts to its number. Being inline, it is one object for all sources that include
   it. */
inline constexpr struct HardwareAlarms {
  /* This row and the next three need only Sensor. Their events get the code from the caller, so
     the caller chooses between low, high, rising and falling. */
  ErrorRow temperatureLow{
      130800, Root,
      "Probe hardware alarm: temperature of sensor ${Sensor} too low. (ZCOREDEVICEHARDWAREALARMEVENT_PROBE_TEMPLOW)"};
  ErrorRow temperatureHigh{
      130801, Root,
      "Probe hardware alarm: temperature of sensor ${Sensor} too high. (ZCOREDEVICEHARDWAREALARMEVENT_PROBE_TEMPHIGH)"};
  ErrorRow temperatureRising{
      130802, Root,
      "Probe hardware alarm: temperature of sensor ${Sensor} drift up. (ZCOREDEVICEHARDWAREALARMEVENT_PROBE_DRIFTUP)"};
  ErrorRow temperatureFalling{130803, Root,
                              "Probe hardware alarm: temperature of sensor ${Sensor} drift down. "
                              "(ZCOREDEVICEHARDWAREALARMEVENT_PROBE_DRIFTDOWN)"};
  /* The numbers jump from 130803 to 130805 here, so a row's number can't be worked out from its
     position. This text needs a second parameter, BrokenLeds, and therefore has an event type of
     its own. */
  ErrorRow brokenLeds{130805, Root,
                      "Hardware alarm: Probe ${SerialNumber} has broken led(s): ${BrokenLeds}. "
                      "(ZCOREDEVICEHARDWAREALARMEVENT_PROBELEDCURRENTLOW)"};
  /* From here to the row unknown, SerialNumber is the only placeholder, which lets one template,
     ZCoreProbeAlarmEvent, serve them all. A row that needs more parameters doesn't fit that
     template. */
  ErrorRow lowVoltage{
      130806, Root, "Hardware alarm: Probe ${SerialNumber} has a low V-in (ZCOREDEVICEHARDWAREALARMEVENT_PROBEVINLOW)"};
  ErrorRow wirelessSilent{130807, Root,
                          "Hardware alarm: Probe ${SerialNumber} has a wireless not responding "
                          "(ZCOREDEVICEHARDWAREALARMEVENT_PROBEWIRELESSNOTRESPONDING)"};
  ErrorRow i2cFailed{130808, Root,
                     "Hardware alarm: Probe ${SerialNumber} has an I2C error (ledPlates removed) "
                     "(ZCOREDEVICEHARDWAREALARMEVENT_PROBEI2C)"};
  ErrorRow currentLow{
      130809, Root,
      "Hardware alarm: Probe ${SerialNumber} has a low current (ZCOREDEVICEHARDWAREALARMEVENT_PROBECURRENTTOOLOW)"};
  ErrorRow currentHigh{
      130810, Root,
      "Hardware alarm: Probe ${SerialNumber} has a high current (ZCOREDEVICEHARDWAREALARMEVENT_PROBECURRENTTOOHIGH)"};
  ErrorRow currentDiffers{
      130811, Root,
      "Hardware alarm: Probe ${SerialNumber} has a current diff (ZCOREDEVICEHARDWAREALARMEVENT_PROBECURRENTDIFF)"};
  ErrorRow wrongMode{
      130812, Root,
      "Hardware alarm: Probe ${SerialNumber} is in wrong mode (ZCOREDEVICEHARDWAREALARMEVENT_PROBEWRONGMODE)"};
  ErrorRow receiveOverflow{130813, Root,
                           "Hardware alarm: Probe ${SerialNumber} has a receive buffer overflow "
                           "(ZCOREDEVICEHARDWAREALARMEVENT_PROBERXBUFFEROVERFLOW)"};
  ErrorRow transmitOverflow{130814, Root,
                            "Hardware alarm: Probe ${SerialNumber} has a transmit buffer overflow "
                            "(ZCOREDEVICEHARDWAREALARMEVENT_PROBETXBUFFEROVERFLOW)"};
  ErrorRow notImplemented{130815, Root,
                          "Hardware alarm: Probe ${SerialNumber} has an error: not implemented "
                          "(ZCOREDEVICEHARDWAREALARMEVENT_PROBENOTIMPLEMENTED)"};
  ErrorRow unknown{
      130816, Root,
      "Hardware alarm: Probe ${SerialNumber} has an unknown alarm (ZCOREDEVICEHARDWAREALARMEVENT_PROBEUNKNOWN)"};
  /* Unlike the probe temperature rows, these name SerialNumber as well as Sensor, so the event has
     to be built with a serial number that isn't empty; an empty one is left out of the parameters. */
  struct {
    ErrorRow tooLow{130817, Root,
                    "Camera hardware alarm: temperature of sensor ${Sensor} of ${SerialNumber} too low. "
                    "(ZCOREDEVICEHARDWAREALARMEVENT_CAMERA_TEMPLOW)"};
    ErrorRow tooHigh{130818, Root,
                     "Camera hardware alarm: temperature of sensor ${Sensor} of ${SerialNumber} too high. "
                     "(ZCOREDEVICEHARDWAREALARMEVENT_CAMERA_TEMPHIGH)"};
    ErrorRow rising{130819, Root,
                    "Camera hardware alarm: temperature of sensor ${Sensor} of ${SerialNumber} drift up. "
                    "(ZCOREDEVICEHARDWAREALARMEVENT_CAMERA_DRIFTUP)"};
    ErrorRow falling{130820, Root,
                     "Camera hardware alarm: temperature of sensor ${Sensor} of ${SerialNumber} drift down. "
                     "(ZCOREDEVICEHARDWAREALARMEVENT_CAMERA_DRIFTDOWN)"};
  } camera;
  /* Both figures are whole megabytes, written in decimal by the constructor of the warning event. */
  ErrorRow diskAlmostFull{130821, Root,
                          "Hardware alarm: Disk almost full: ${DiskFreeMb} MB free of ${DiskTotalMb} MB total. "
                          "(ZCOREDEVICEHARDWAREALARMEVENT_DISKFULLWARNING)"};
  /* Without placeholders, so its event adds no parameters. */
  ErrorRow diskFull{130822, Root, "Hardware alarm: Disk full. (ZCOREDEVICEHARDWAREALARMEVENT_DISKFULLERROR)"};
} hardwareAlarm;
