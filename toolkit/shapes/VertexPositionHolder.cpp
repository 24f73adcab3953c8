/*
 * Registers `VertexPositionHolder` as a component; its code stands in the class.
 */
#include "toolkit/shapes/VertexPositionHolder.h"

namespace Tallow {

REGISTER_COMPONENT(VertexPositionHolder);

} // namespace Tallow
