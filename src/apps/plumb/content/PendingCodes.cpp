/*
 * Gathers codes without duplicates and hands them out in a fixed order, whatever the order of
 * their arrival.
 */
#include "apps/plumb/content/PendingCodes.h"

#include <algorithm>
#include <functional>
#include <utility>

namespace plumb {

using enum MeasurementCode;

void PendingCodes::Add(MeasurementCode code) {
  if (code == RecordsCleared) m_codes.clear();  // all that came before is about records that are gone
  if (std::ranges::find(m_codes, code) == m_codes.end()) m_codes.push_back(code);
}

std::vector<MeasurementCode> PendingCodes::Take() {
  // The exchange empties the member, so a second Take with no Add between returns nothing.
  const auto isPending = [codes = std::exchange(m_codes, {})](MeasurementCode code) {
    return std::ranges::find(codes, code) != codes.end();
  };
  // Updates noted since the clearing are dropped here, as no new records have been built.
  if (isPending(RecordsCleared) && !isPending(RecordsBuilt)) return {RecordsCleared};
  std::vector codes{RecordsCleared, RecordsBuilt, SensorsUpdated, PositionsUpdated, ValuesEnded};
  std::erase_if(codes, std::not_fn(isPending));
  return codes;
}

}  // namespace plumb
