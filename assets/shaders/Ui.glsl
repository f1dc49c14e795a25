// Everything on a canvas. A vertex belongs to a picture with a round edge, or to a glyph: see UiMesh.
#pragma keywords _GLYPHS _PICTURES
#pragma queue 3000
#pragma pass blend=alpha cull=off depthTest=off depthWrite=off
#ifdef VERTEX
out vec2 point;
out vec3 kind;
out vec4 tint;
void main() {
    point = uv;
    kind = normal;
    tint = color;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform sampler2D _Glyphs;
in vec2 point;
in vec3 kind;
in vec4 tint;
void main() {
#ifdef _GLYPHS
    if (kind.z < 0.0) {
        // The atlas tells how far the outline is: half of its range is the outline itself, the whole 16 pixels.
        vec2 texels = fwidth(point) * vec2(textureSize(_Glyphs, 0));
        float pixel = max(texels.x, texels.y) / 16.0;
        float inside = texture(_Glyphs, point).a - kind.x;
        fragment = vec4(tint.rgb, tint.a * clamp(inside / max(pixel, kind.y) + 0.5, 0.0, 1.0));
        return;
    }
#endif
    fragment = tint;
#ifdef _PICTURES
    if (point.x > -1.0) fragment *= texture(_MainTex, point);
#endif
    float edge = length(kind.xy);
    float inside = clamp((1.0 - edge) / max(max(fwidth(edge), kind.z), 0.0001) + 0.5, 0.0, 1.0);
    fragment.a *= kind.z > 0.0 ? inside * inside * (3.0 - 2.0 * inside) : inside;
}
#endif
