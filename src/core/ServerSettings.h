#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// What the people who run a server decide for it, such as its ports: a list of texts for each name. Each device knows
// the names that concern it, and what holds when there is nothing.
using ServerSettings = std::map<std::string, std::vector<std::string>>;

// From settings/Server.cfg of the installation, read once. Nothing is set when there is no such file. One that cannot
// be read is told to the clients.
const ServerSettings& GetServerSettings();

// A setting is a line "name=value", a list has a line for each text, and a line without "=" is a comment.
ServerSettings ParseServerSettings(std::string_view text);

// For a setting that has a single value: of several lines the last one counts.
std::string GetSetting(const ServerSettings& settings, const std::string& name, const std::string& otherwise = {});
