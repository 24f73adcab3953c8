#pragma once

#include "tools/art/Model.h"
#include "tools/art/Script.h"

#include <filesystem>
#include <list>
#include <set>

namespace Tallow::Art {

/// Builds models as their texts say; assets/art/town/README.md tells how to write one.
class Modeller {
public:
    Modeller() = default;
    /// Reads the kit that lies beside the file, then the file.
    explicit Modeller(const std::filesystem::path& file);

    /// Learns the values, parts and models of a text. A later text may use those of an earlier one.
    void Read(const std::string& text, const std::string& fileName);

    const std::vector<std::string>& ModelNames() const { return _modelNames; }
    const std::set<std::filesystem::path>& FilesRead() const { return _filesRead; }
    Model Build(const std::string& name);

private:
    struct Frame;
    struct Caller;
    class Arguments;

    void Define(const Line& line);
    void RunAll(const std::vector<Line>& lines, const Frame& frame, const Scope& outer, const Caller* caller);
    void Run(const Line& line, Frame frame, Scope& scope, const Caller* caller);
    void Repeat(const Line& line, Frame frame, const Scope& scope, const Caller* caller);
    void Call(const Line& part, const Line& line, Frame frame, const Scope& scope, const Caller* caller);
    void Begin(Piece piece, Frame& frame);
    void Add(Solid solid, const glm::vec3& colour, const Frame& frame);

    void ReadFile(const std::filesystem::path& file);

    std::set<std::filesystem::path> _filesRead;
    std::list<std::vector<Line>> _texts;
    std::map<std::string, const Line*> _parts, _models;
    std::vector<std::string> _modelNames;
    Scope _values;
    Model _model; // the one being built
};

} // namespace Tallow::Art
