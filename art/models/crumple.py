"""How a vehicle's body gives way in a crash: in folds, as sheet metal does."""
import math

import bmesh
from mathutils import Vector

import kit

PLEATS = 4


def crumple(front=.15, roof=.09, rear=.13, back=.15, fold=0, lean=.07, flat=None):
    """
    Gives all parts but wheels and cargo the shape keys dentFront, dentRoof, dentRear and dentBelly; weights up to 3 look right. Nose and tail
    fold like a bellows up to the height `flat`, one corner more than the other; the roof caves in and leans to a side; and who falls on his belly
    breaks his back at z = `fold`.
    """
    body = [o for name, o in kit._parts.items() if o.data and not name.startswith(("Wheel", "Cargo"))]
    points = [o.matrix_world @ v.co for o in body for v in o.data.vertices]
    low, high = (Vector(f(p[a] for p in points) for a in range(3)) for f in (min, max))
    middle, wide, tall, long = (low.y + high.y) / 2, high.x, (high.y - low.y) / 2, (high.z - low.z) * .4
    flat = flat or middle
    for o in body:   # all bend along the same lines, so none comes through another
        for end, side in ((high.z, -1), (low.z, 1)):
            for k in range(1, PLEATS + 1):
                _crease(o, (0, 0, end + side * long * k / PLEATS), (0, 0, 1))
        _crease(o, (0, 0, fold), (0, 0, 1))
        _crease(o, (0, flat, 0), (0, 1, 0))
        _crease(o, (0, 0, 0), (1, 0, 0), above=flat)

    def bellows(p, deep, end, side):
        """A hit on one end: every second line goes out, those between go in, and the corners differ."""
        t = max(0, 1 - (end - p.z) * side / long)
        deep *= 1 - max(0, p.y - flat) / (high.y - flat + .01)
        out = (1 - 2 * abs(t * PLEATS % 2 - 1)) * -min(1, t * PLEATS) * deep * .5
        up, aside = (p.y - low.y) / tall, p.x / wide
        return Vector((out * aside, out * up + deep * t * t * (.3 * up - .2 * aside), -side * deep * 1.2 * t ** 1.3 * (1 + .4 * aside * side)))

    def cave(p):
        return max(0, (p.y - middle) / tall) * Vector((lean, -roof * (1.4 - .7 * abs(p.x) / wide), 0))

    def sag(p):
        return Vector((0, back * (abs(p.z - fold) * 2 / (high.z - low.z) - .5), 0))

    for o in body:
        o.shape_key_add(name="Basis")
        for name, push in (("dentFront", lambda p: bellows(p, front, high.z, 1)), ("dentRoof", cave),
                           ("dentRear", lambda p: bellows(p, rear, low.z, -1)), ("dentBelly", sag)):
            key = o.shape_key_add(name=name, from_mix=False)
            for v, moved in zip(o.data.vertices, key.data):
                moved.co = v.co + push(o.matrix_world @ v.co)


def headlights(at, r, turn=(90, 0, 0)):
    """Lamps that go out in a crash, and the dark sockets that they leave."""
    kit.part("Sockets", kit.mirror(kit.move(kit.ball("ink", (r * 2.1, r * .5, r * 2.1), sides=10, half=True), at, turn)))
    kit.lamps("Lamp", at, r, turn=turn)


def _crease(o, at, normal, above=-9):
    """Cuts a part's faces along a plane, with sharp edges: it can fold there."""
    at = Vector(at) - o.matrix_world.translation

    def change(mesh):
        faces = [f for f in mesh.faces if max(v.co.y for v in f.verts) + o.matrix_world.translation.y > above]
        edges, corners = {e for f in faces for e in f.edges}, {v for f in faces for v in f.verts}
        for made in bmesh.ops.bisect_plane(mesh, geom=[*corners, *edges, *faces], dist=1e-4, plane_co=at, plane_no=normal)["geom_cut"]:
            if isinstance(made, bmesh.types.BMEdge):
                made.smooth = False
    kit._edit(o, change)
    kit._shade(o.data, math.degrees(o.data.auto_smooth_angle))
