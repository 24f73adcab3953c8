/*
 * Draws a shape, and perhaps one more object, into a texture that the highlighting renderer shows
 * as a shade, or hides that shade again. Both commands fill their dependencies before they use
 * them.
 */
#include "match3/board/HighlightShapeCommand.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

void HighlightShapeCommand::Execute() {
    DIContainerShell::BuildUp(*this);
    CommandsExecuter::Execute<BuildShapeCommand>(Data.ShapeData)->Object().SetLayer(FXSettings::GrabFXLayer);
    IFXObject* extra = FxObjectsContainer->Get(Data.HighlightObject);
    // Active only while the texture is drawn.
    if (extra) extra->SetActive(true);
    HighlightingRenderer->Render(
        FXBuffer->Get(FXSettings::FXLayersMask, RenderTextureNames::Match3GrabTexture));
    if (extra) extra->SetActive(false);
}

void RemoveHighlightingCommand::Execute() {
    DIContainerShell::BuildUp(*this);
    HighlightingRenderer->Hide();
}

} // namespace Tallow
