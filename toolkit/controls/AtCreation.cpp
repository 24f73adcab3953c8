/*
 * Each component does its single job in `OnCreated`: it sets a position, spawns copies or
 * deactivates its object.
 */
#include "toolkit/controls/AtCreation.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(PositionResetter);
REGISTER_COMPONENT(TemplatesSpawner);
REGISTER_COMPONENT(EditorObjectDeactivator);

void PositionResetter::OnCreated() { Object().SetPosition(_position); }

void TemplatesSpawner::OnCreated() {
    // Copies are made from the template's path; an empty list makes none.
    for (const TemplateOf<>& copied : *_templates)
        EngineExtensions::InstantiateSavePosition(&Object(), copied.Path());
}

void EditorObjectDeactivator::OnCreated() { Object().SetActive(false); }

} // namespace Tallow
