#include "ostra/device/MarkerStatus.h"

namespace marker_status {
namespace {

constexpr struct {
  std::uint16_t first, last;  // of the camera's codes
  std::int32_t status;
} sensorStatuses[] = {{0, 0, good},         {7, 7, sensorRemark}, {10, 10, 30055},     {11, 11, 30057},
                      {12, 12, 30053},      {13, 13, 30057},      {14, 14, 30063},     {1001, 1004, 30059},
                      {1005, 1005, 30055},  {1006, 1006, 30063},  {1007, 1010, 30059}, {1011, 1015, 30063},
                      {7402, 7409, 30063},  {7410, 7410, 30051},  {7411, 7412, 30063}, {9000, 11000, 30051},
                      {19000, 21000, 30051}};

}  // namespace

std::int32_t FromSensorCode(std::uint16_t errorCode) {
  for (const auto& [first, last, status] : sensorStatuses) {
    if (errorCode >= first && errorCode <= last) return status;
  }
  return unknownSensorFault;
}

}  // namespace marker_status
