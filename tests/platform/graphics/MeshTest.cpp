/*
 * Checks that appending a mesh shifts its triangle indices by the vertices already there, so 0, 1,
 * 2 become 4, 5, 6.
 */
#include "platform/graphics/Mesh.h"

#include <gmock/gmock.h>

using namespace Tallow;

TEST(MeshTest, AppendsTrianglesAfterItsOwnVertices) {
    Mesh mesh, other;
    mesh.vertices.resize(4);
    mesh.triangles = {0, 1, 2};
    other.vertices.resize(3);
    other.triangles = {0, 1, 2};
    mesh.Append(other);
    EXPECT_EQ(mesh.vertices.size(), 7);
    EXPECT_THAT(mesh.triangles, testing::ElementsAre(0, 1, 2, 4, 5, 6));
}
