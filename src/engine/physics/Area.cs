namespace Vell.Engine;

/// <summary>A rectangle in the object's own plane that rays and touches can hit. It is not a physical body.</summary>
public sealed class Area : Component
{
    [Authored] public Vector2 Size = Vector2.One;
    [Authored] public Vector2 Offset;

    protected override void Activated() => World.Areas.Add(this);
    protected override void Deactivated() => World.Areas.Remove(this);

    /// <summary>Returns where a ray hits the rectangle, or null. Also works if the scale along z is 0.</summary>
    public Vector3? Intersect(in Ray ray)
    {
        if (ray.IntersectPlane(Transform.Position, Transform.Forward) is not { } point) return null;
        var local = Transform.ToLocal(point);
        return MathF.Abs(local.X - Offset.X) <= Size.X / 2 && MathF.Abs(local.Y - Offset.Y) <= Size.Y / 2 ? point : null;
    }
}

/// <summary>All areas of a world, in the order of their activation.</summary>
public sealed class AreaList
{
    readonly List<Area> areas = [];

    /// <summary>Appends the areas that the ray hits, the nearest first. Only those on the given layers count.</summary>
    public void RaycastAll(in Ray ray, uint layerMask, List<AreaHit> hits)
    {
        int first = hits.Count;
        for (int i = 0; i < areas.Count; i++)
        {
            var area = areas[i];
            if ((layerMask >> area.Object.Layer & 1) == 0 || area.IsDestroyed || area.Intersect(ray) is not { } point) continue;
            float distance = Vector3.Distance(ray.Origin, point);
            int index = hits.Count;
            // The tolerance keeps areas in one plane in order, although their distances are rounded differently.
            while (index > first && hits[index - 1].Distance > distance + 1e-4f) index--;
            hits.Insert(index, new(area, point, distance));
        }
    }

    internal void Add(Area area) => areas.Add(area);
    internal void Remove(Area area) => areas.Remove(area);
}

public readonly record struct AreaHit(Area Area, Vector3 Point, float Distance);

/// <summary>Put this on a camera's object to let touches reach the areas that the camera sees, behind all of its canvases.</summary>
public sealed class AreaRaycaster : Component
{
    readonly List<AreaHit> areaHits = [];

    [Authored] public uint LayerMask = Layers.Everything;

    internal void Collect(Camera camera, Vector2 pixel, List<RaycastHit> hits)
    {
        areaHits.Clear();
        World.Areas.RaycastAll(camera.ScreenRay(pixel), LayerMask & camera.LayerMask, areaHits);
        foreach (var hit in areaHits) hits.Add(new(hit.Area.Object, hit.Point, camera, hit.Distance));
    }
}
