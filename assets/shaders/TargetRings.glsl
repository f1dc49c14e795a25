// The rings of a target, one inside the other. _CircleMask contains the radii of the three rings and the width of the
// rims, in metres. A ring with a radius of 0 isn't drawn. _CourtMask is the part of the court on which rings are
// visible: the smallest and largest x, then the smallest and largest z.
#pragma queue 2550
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
out vec2 place;
out vec2 way;
void main() {
    vec4 world = WorldPosition();
    place = world.xz;
    way = world.xz - (_ObjectToWorld * vec4(0.0, 0.0, 0.0, 1.0)).xz;
    gl_Position = _ViewProjection * world;
}
#endif
#ifdef FRAGMENT
uniform vec4 _CircleMask, _CourtMask, _ColorA, _ColorB, _ColorC;
in vec2 place;
in vec2 way;

void Draw(inout vec4 drawn, vec4 ring, float radius) {
    float away = length(way), pixel = fwidth(away), rim = max(_CircleMask.w * 6.0, pixel);
    float within = clamp((radius - away) / pixel + 0.5, 0.0, 1.0) * step(0.001, radius);
    float edge = clamp((away - radius + rim) / pixel + 0.5, 0.0, 1.0);
    drawn = mix(drawn, mix(ring, vec4(1.0), edge), within);
}

void main() {
    vec4 drawn = vec4(_ColorC.rgb, 0.0);
    Draw(drawn, _ColorC, _CircleMask.z);
    Draw(drawn, _ColorB, _CircleMask.y);
    Draw(drawn, _ColorA, _CircleMask.x);
    vec2 onCourt = step(_CourtMask.xz, place) * step(place, _CourtMask.yw);
    fragment = vec4(drawn.rgb, drawn.a * onCourt.x * onCourt.y);
}
#endif
