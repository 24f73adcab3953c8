// A button's picture: darker while it is pressed. On the HUD it dims with the world behind a window.
keyword HUD_ON
keyword BATCHING_ON
property int _Pressed 0
property float _FadeUI 0

fragment
vec4 fragment() {
#ifdef BATCHING_ON
    // The red of the vertices says that it is pressed, and is no colour.
    float pressed = step(color.a * 0.5, color.r);
    vec4 picture = texture(_MainTex, uv, -0.5) * color.a;
#else
    float pressed = float(_Pressed);
    vec4 picture = texture(_MainTex, uv, -0.5) * color;
#endif
    picture.rgb *= 1.0 - 0.1 * pressed;
#ifdef HUD_ON
    picture.rgb *= 1.0 - 0.5 * _FadeUI;
#endif
    return picture;
}
