/*
 * Builds the window and the session around one shared profile, tree and list of records, and saves
 * the profile at the end. BuildApplication must run before anything else is called, because the
 * window and the worker do not exist until then.
 */
#include "apps/plumb/ApplicationBuilder.h"

#include "apps/plumb/views/MainFrame.h"
#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "gui/Text.h"

namespace {

constexpr struct {
  ErrorRow building{
      61100, Cascade,
      "ZPlumbApplicationBuilder::BuildApplication() Error  \n\t (ZPLUMBAPPLICATIONBUILDER_BUILDAPPLICATION)"};
} error;
constexpr TraceNames names[] = {{600, "ZPlumbApp"}, {611, "ZPlumbApplicationBuilder"}};

}  // namespace

extern const Catalogue plumbBuilderCatalogue{error, names};

namespace plumb {

ZPlumbApplicationBuilder::ZPlumbApplicationBuilder(std::string profilePath) : m_profilePath(std::move(profilePath)) {}

ZPlumbApplicationBuilder::~ZPlumbApplicationBuilder() = default;

int ZPlumbApplicationBuilder::BuildApplication(const std::string& versionText, Frontend frontend) {
  // The failure is only noted here, and building goes on with the profile as it stands.
  const int result = LoadUIProfile(m_profilePath, m_profile) ? Push(error.building, this) : 0;
  m_profile.BringOnto(gui::GetVirtualScreen());
  m_frame = std::make_unique<ZPlumbMainFrame>(m_profile, FromBytes(versionText), m_tree, m_records);
  m_listener.emplace(SessionSettings{m_profile.numberOfBacklogMessages, m_profile.hostIpAddress, m_profile.hostNetMask},
                     m_tree, m_records, std::move(frontend));
  // The worker uses the listener, so it is made after it and, as the last member, destroyed before
  // it.
  m_worker.emplace(*m_listener);
  return result;
}

int ZPlumbApplicationBuilder::SaveUIProfile() {
  m_frame->StoreLayout();
  // Without the qualifier the name would find this method, which takes no arguments, and not the
  // free function.
  return plumb::SaveUIProfile(m_profilePath, m_profile);
}

}  // namespace plumb
