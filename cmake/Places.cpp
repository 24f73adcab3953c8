// Where this checkout and its build lie.
namespace Tallow::Places {
extern const char* const Source = SOURCE_FOLDER;
extern const char* const Build = BUILD_FOLDER;
} // namespace Tallow::Places
