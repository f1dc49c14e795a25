// Everything on a canvas. Each vertex belongs to a shape with a round edge or to a glyph (see UiMesh).
#pragma keywords _GLYPHS _PICTURES
#pragma queue 3000
#pragma pass blend=premultiplied cull=off depthTest=off depthWrite=off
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
// 1 if the picture's colours are already multiplied by its alpha, as in pictures that cameras have rendered.
uniform float _Premultiplied;
// 1 to add the picture's light to everything behind it.
uniform float _Glow;
in vec2 point;
in vec3 kind;
in vec4 tint;
void main() {
#ifdef _GLYPHS
    if (kind.z < 0.0) {
        // The atlas contains distances to the glyph's outline. The outline is at 0.5, and the range from 0 to 1 is 24
        // pixels of the atlas.
        vec2 texels = fwidth(point) * vec2(textureSize(_Glyphs, 0));
        float pixel = max(texels.x, texels.y) / 24.0;
        float inside = texture(_Glyphs, point).a - kind.x;
        fragment = vec4(tint.rgb, 1.0) * (tint.a * clamp(inside / max(pixel, kind.y) + 0.5, 0.0, 1.0));
        return;
    }
#endif
    fragment = vec4(tint.rgb * tint.a, tint.a);
#ifdef _PICTURES
    if (point.x > -1.0) {
        vec4 picture = texture(_MainTex, point);
        picture.rgb *= mix(picture.a, 1.0, _Premultiplied);
        fragment *= picture;
    }
#endif
    float edge = length(kind.xy);
    float pixel = max(fwidth(edge), 0.0001);
    float inside = clamp((1.0 - edge) / max(pixel, kind.z) + 0.5, 0.0, 1.0);
    if (kind.z > 0.0) inside *= inside * (3.0 - 2.0 * inside);
    // Below -2.5, this coordinate marks a shape of which only a band along the edge is filled. See UiMesh::Rim.
    if (point.x < -2.5) inside *= clamp((edge + 3.0 + point.x) / pixel + 0.5, 0.0, 1.0);
    fragment *= inside;
#ifdef _PICTURES
    fragment.a *= 1.0 - _Glow;
#endif
}
#endif
