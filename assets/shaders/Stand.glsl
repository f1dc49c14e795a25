// A stand with a colour in each vertex, lit by a lightmap. A lightmap value of 0.5 is normal light.
#pragma include Light
#pragma pass
#ifdef VERTEX
out vec3 shade;
out vec2 point;
void main() {
    shade = color.rgb * LightOn(WorldNormal()) * 2.0;
    point = uv;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform sampler2D _Lightmap;
in vec3 shade;
in vec2 point;
void main() { fragment = vec4(Correct(shade * texture(_Lightmap, point).rgb), 1.0); }
#endif
