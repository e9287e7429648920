// The documents between the core and its clients: the one that initialises it, and those that tell what there is.

#include "acquisition/Core.h"
#include "acquisition/CoreErrors.h"
#include "acquisition/CoreIdentity.h"
#include "core/DocumentNamespaces.h"
#include "devices/InitialisationMediator.h"
#include "foundation/BuildTime.h"
#include "foundation/Logger.h"

namespace {

using enum CoreState;

constexpr Refuse noInitialise{coreError.initialiseNotAllowed};
constexpr Refuse noActivate{coreError.activateNotAllowed};

// Columns follow the order of CoreState, from Idle to Error, so initialising runs its own code in
// Idle and Ready and is refused in the other four states.
constexpr Row<CoreState> initialiseRow{Own{}, noInitialise, Own{}, noInitialise, noInitialise, noInitialise};
constexpr Row<CoreState> activateRow{
    noActivate, Go{Ready, coreError.initialised.activating}, noActivate, noActivate, noActivate, noActivate};

constexpr const char* sectionNames[] = {"Input", "Output", "Control", "Feedback"};

// Ties the mediator's life to a scope, so that every way out of CommonInitialiseActivate destroys
// it. A copy would destroy it a second time, hence the deleted constructor.
struct Mediation {
  explicit Mediation(const ZInitialisationMediator::Parts& parts) { ZInitialisationMediator::Create(parts); }
  ~Mediation() { ZInitialisationMediator::Destroy(); }
  Mediation(const Mediation&) = delete;
};

// A document that the server sends, and a cursor inside its root element.
struct SentDocument {
  // The root is written empty and the cursor put inside it, so whatever is added through the
  // cursor lands between the two root tags.
  SentDocument(const std::string& root, const char* nameSpace) {
    document.Parse("<?xml version=\"1.0\" encoding=\"UTF-8\"?>\r\n<" + root + " xmlns=\"" + nameSpace + "\">\r\n</" +
                   root + ">\r\n");
    xml::Cursor top = document.Top();
    top.Find(root);
    inside = top.Inside();
  }
  xml::Document document;
  xml::Cursor inside;
};

}  // namespace

int ZCore::CommonEnumerate(std::string& document) {
  SentDocument sent("Enumeration", enumerationNamespace);
  for (ZDeviceInterface* interface : m_interfaces) {
    std::string section;
    if (interface->Enumerate(section)) return Push(coreError.enumerating, this);
    sent.inside.AddMarkup(section);
  }
  // The caller's string is replaced only once every interface has answered; after a failure it
  // keeps what it held.
  document = sent.document.Markup();
  return 0;
}

int ZCore::CommonDescribe(std::string& document) {
  SentDocument sent("Description", descriptionNamespace);
  sent.inside.Add("Application", m_applicationName);
  sent.inside.Add("Core");
  xml::Cursor core = sent.inside.Inside();
  core.Add("Version", coreVersion);
  core.Add("SoftwareBuildDate", GetBuildDate());
  core.Add("SoftwareBuildTime", GetBuildTime());
  // Generic, so that the function library can go through the same steps as the interfaces without
  // sharing their type.
  const auto add = [&](auto& describer) {
    std::string part;
    if (describer.Describe(part)) return Push(coreError.describing, this);
    sent.inside.AddMarkup(part);
    return 0;
  };
  for (ZDeviceInterface* interface : m_interfaces) {
    if (const int failed = add(*interface)) return failed;
  }
  if (const int failed = add(m_theEngineFunctionLibrary)) return failed;
  document = sent.document.Markup();
  return 0;
}

int ZCore::CommonInitialiseActivate(std::string& document) {
  using namespace core_trace;
  const auto trace = [&](Method point) { LogTrace(id, point, this, GetState()); };
  // Qualified, because inside this member function the bare name means the method itself and not
  // the trace point.
  trace(core_trace::CommonInitialiseActivate);
  const Mediation mediation({*this,
                             m_theActionQueue,
                             m_theEngineFunctionLibrary,
                             m_theCalibrationLibrary,
                             m_theInputInterface,
                             m_theOutputInterface,
                             m_theControlInterface,
                             m_theFeedbackInterface,
                             {&m_engineList[0], &m_engineList[1]}});
  if (Initialise(document)) return Push(coreError.initialising, this);
  // Initialise can return 0 with the core in its error state. The call has not failed then, but
  // nothing may be activated.
  if (IsInError()) return 0;
  trace(DevicesInitialised);
  // The devices are activated first, through the mediator; only then does the core itself go from
  // Initialised to Ready.
  if (ZInitialisationMediator::GetInstance()->ActivateAll()) return Push(coreError.activatingDevices, this);
  trace(DevicesActivated);
  if (Command(activateRow)) return Push(coreError.activatingInterfaces, this);
  trace(InterfacesActivated);
  return 0;
}

int ZCore::Initialise(std::string& document) {
  return Command(initialiseRow, [&] {
    // Must be read before Change, which may alter the state. It decides where to fall back to and
    // whose error is reported.
    const CoreState asker = GetCurrent();
    m_initialisationXML = document;
    const int failed = Change(Initialised);
    // Copied back after a failure too, because the text then carries the marks that show the
    // client what was wrong.
    document = m_initialisationXML;
    return failed ? FallBack(asker, failed, asker == Idle ? coreError.idle.initialising : coreError.ready.initialising)
                  : 0;
  });
}

// Malformed text stays as it came, since there is no tree to mark. Any other failure writes the
// marked document back, while success leaves the stored text untouched.
int ZCore::ReadDocument(const DocumentErrors& error) {
  xml::Document document;
  if (!document.Parse(m_initialisationXML)) return Raise(error.malformed, this);
  xml::Cursor root = document.Top();
  int failed = CheckRoot(root, error);
  if (!failed) {
    auto work = Begin(Initialising);
    failed = ReadParts(root.Inside(), error);
    // Written only once the root has passed: a document refused at its root does not touch the
    // engines.
    m_enginesAreSet = !failed;
    if (!failed) return work.Done();
  }
  m_initialisationXML = document.Markup();
  return failed;
}

int ZCore::CheckRoot(xml::Cursor& root, const DocumentErrors& error) {
  root.Next();
  if (root.Name() != "Initialisation") {
    root.InsertMissing("Initialisation");
    return Raise(error.noRoot, this);
  }
  const std::string nameSpace = root.Attribute("xmlns");
  if (nameSpace == initialisationNamespace || nameSpace == formerInitialisationNamespace) return 0;
  // A missing namespace is filled in, yet the document is still refused; the repaired text only
  // shows the client what was expected.
  if (nameSpace.empty()) {
    root.SetAttribute("xmlns", initialisationNamespace);
    root.MarkMissing();
  } else {
    root.MarkOffending();
  }
  return Raise(error.badNamespace, this);
}

// One cursor is passed on from the sections to the engines and the event mapping. Engines and the
// event mapping may be absent, the four sections may not.
int ZCore::ReadParts(xml::Cursor part, const DocumentErrors& error) {
  DisableEngines();
  if (const int failed = ReadSections(part, error)) return failed;
  if (const int failed = ReadEngines(part, error)) return failed;
  const auto readEvents = [&](std::string& text) { return m_theEventMapper.Initialise(text, nullptr); };
  if (part.Find("EventMapping") && HandOver(part, readEvents)) return Push(error.reading, this);
  return CheckInterfaces(error.notInitialised, Initialised);
}

// Gives a part of the document to its reader. When the reader finds something wrong it marks that in the text, which
// then replaces the part.
template <class Reader>
int ZCore::HandOver(xml::Cursor& part, Reader& reader) {
  std::string text = part.Markup();
  const int failed = reader(text);
  // A reader may return 0 and still leave the core in error; its marks must be kept in that case
  // too.
  if (failed || IsInError()) part.ReplaceMarkup(text);
  return failed;
}

// The sections of the four interfaces must come first in the document, in the order of sectionNames.
int ZCore::ReadSections(xml::Cursor& part, const DocumentErrors& error) {
  // i picks both the expected name and the error, so m_interfaces must keep to the same order: at
  // i = 2 the section must be "Control", and trouble in it raises sectionFailed[2].
  for (int i = 0; ZDeviceInterface * interface : m_interfaces) {
    const char* name = sectionNames[i];
    if (!part.Next()) {
      part.InsertMissing(name);
      return Raise(error.missingSection, this);
    }
    if (part.Name() != name) {
      part.MarkOffending();
      return Raise(error.wrongSection, this);
    }
    const auto read = [&](std::string& text) { return interface->Initialise(text); };
    if (HandOver(part, read)) return Push(error.reading, this);
    if (IsInError()) return Raise(error.sectionFailed[i], this);
    ++i;
  }
  return 0;
}

int ZCore::ReadEngines(xml::Cursor& part, const DocumentErrors& error) {
  while (part.Find("Engine")) {
    xml::Cursor inside = part.Inside();
    std::string path;
    if (!inside.Read("Path", path)) {
      inside.InsertMissing("Path");
      return Raise(error.missingPath, this);
    }
    // The comparison is exact, so "Buffered" with a capital is refused.
    if (path != "unbuffered" && path != "buffered") {
      inside.MarkOffending();
      return Raise(error.wrongPath, this);
    }
    // Two Engine elements with the same path initialise the same engine, one after the other.
    ZEngine& engine = m_engineList[path == "buffered" ? ZInputDevice::BufferedPath : ZInputDevice::UnbufferedPath];
    const auto read = [&](std::string& text) { return engine.Initialise(text); };
    if (HandOver(part, read)) return Push(error.reading, this);
  }
  return 0;
}
