namespace Vell.Game.Menu;

/// <summary>Places the subscenes in a row far below everything else, so that no camera sees another one's subscene.</summary>
public sealed class SubsceneManager : Component
{
    static readonly Vector3 firstPosition = new(0, -5000, 0);

    readonly List<Subscene> subscenes = [];

    public void Add(Subscene subscene)
    {
        float x = 0;
        if (subscenes is [.., var last])
        {
            x = last.Transform.Position.X + (last.Center.X + last.Size.X / 2) - (subscene.Center.X - subscene.Size.X / 2)
                + Math.Max(ExpandDist(last.Size), ExpandDist(subscene.Size));
        }
        (subscene.Transform.LocalScale, subscene.Transform.Rotation) = (Vector3.One, Quaternion.Identity);
        subscene.Transform.Position = firstPosition + new Vector3(x, 0, 0);
        subscenes.Add(subscene);
    }

    public void Remove(Subscene subscene) => subscenes.Remove(subscene);

    /// <summary>The distance from which a turning camera doesn't see the neighbouring subscene.</summary>
    static float ExpandDist(Vector3 size) => size.Length() * MathF.Sqrt(2);
}
