namespace Vell.Game.Menu;

/// <summary>Keeps the sets in a row far below everything, so that none is seen by another's camera.</summary>
public sealed class SubsceneManager : Component
{
    static readonly Vector3 firstPlace = new(0, -5000, 0);

    readonly List<Subscene> subscenes = [];

    public void Add(Subscene added)
    {
        float x = 0;
        if (subscenes is [.., var last])
        {
            x = last.Transform.Position.X + (last.Center.X + last.Size.X / 2) - (added.Center.X - added.Size.X / 2)
                + Math.Max(ExpandDist(last.Size), ExpandDist(added.Size));
        }
        (added.Transform.LocalScale, added.Transform.Rotation) = (Vector3.One, Quaternion.Identity);
        added.Transform.Position = firstPlace + new Vector3(x, 0, 0);
        subscenes.Add(added);
    }

    public void Remove(Subscene removed) => subscenes.Remove(removed);

    /// <summary>What a turning camera may see of it.</summary>
    static float ExpandDist(Vector3 size) => size.Length() * MathF.Sqrt(2);
}
