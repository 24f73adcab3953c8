// A tree leans from its foot, and its leaves shiver.
per piece
property float _Intencity 0
property float _Speed 1
property float _Offset 0
// Units that its top moves; how much of that is a quick whip; how soon above the foot the leaves begin.
property float _Power 10
property float _Elasticity 1
property float _HeightCoef 1
property vector _TexSize [400,500,0,0]

vertex
void vertex(inout vec2 position) {
    float time = _Time * _Speed + _Offset;
    uv1.x = (position.y - _ObjectToWorld[3].y) * 1.5 / _TexSize.y;
    position.x += uv1.x * _Intencity * _Power * (sin(time) + 0.25 * _Elasticity * sin(time * 2.3) + 0.3);
}

fragment
vec4 fragment() {
    float time = _Time * _Speed * 3.0 + _Offset, leaves = smoothstep(0.2, 0.6, uv1.x * _HeightCoef);
    vec2 shiver = sin(world.yx * vec2(0.07, 0.05) + time * vec2(1.0, 1.3));
    return texture(_MainTex, uv + shiver * leaves * _Intencity * 1.4 * _MainTexSize.zw, -0.5) * color;
}
