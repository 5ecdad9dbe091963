namespace Vell.Game.Collection;

/// <summary>
/// The pieces of a crystal as it opens: it spins, cracks three times while somebody looks out, and bursts. Its animator, set off by the
/// trigger "Open", says how far it is.
/// </summary>
public sealed class CrystalArt : Component
{
    public const string Opens = "Open";
    internal const string Opening = "CrystalOpening";

    /// <summary>Seconds from the start to the burst, and until the last shard is gone.</summary>
    public const float BurstTime = 4, WholeTime = 5;

    const float SlowestSpin = .25f, SpinsPerSecond = 20;
    const float ShakeDegrees = 3, ShakeTime = .4f;
    const float ShardSpeed = 5, ShardDrag = 2.5f, Gravity = 2.4f, ShardTime = .6f;

    /// <summary>Where the shards come from, in parts of the drawing.</summary>
    static readonly Vector2 foot = new(0, -.15f);

    static readonly float[] crackTimes = [1.6f, 2.6f, 3.4f, BurstTime];
    static readonly string[] spinning = ["crystal", "turn_1", "turn_2", "turn_3", "turn_4"];

    /// <summary>What shows after so many cracks.</summary>
    static readonly string[][] steps =
    [
        ["glow", "base"], ["glow", "crystal", "eyes", "crack_1", "base"], ["glow", "crystal", "eyes_open", "crack_2", "base"],
        ["glow", "crystal", "eyes_open", "crack_3", "base", "beams"],
        ["socket", "stump", "base", "shard_1", "shard_2", "shard_3", "shard_4", "shard_5", "shard_6", "shard_7", "shard_8"],
    ];

    readonly List<(UIRect Piece, Vector2 Home, Image Picture)> shards = [];
    int cracks;

    /// <summary>It cracked, for the first, second or third time, or burst.</summary>
    public event Action<int>? OnCrack;

    /// <param name="time">Seconds since it was set off.</param>
    public void PoseAt(float time)
    {
        int step = Array.FindLastIndex(crackTimes, crack => time >= crack) + 1;
        string? turned = step == 0 ? spinning[(int)(SpinsPerSecond * time * (1 - (1 - SlowestSpin) / 2 * time / crackTimes[0])) % spinning.Length] : null;
        Show(steps[step], turned);
        float sinceCrack = step == 0 ? ShakeTime : time - crackTimes[step - 1];
        float shake = step == steps.Length - 1 ? 0 : MathF.Max(0, 1 - sinceCrack / ShakeTime);
        Transform.LocalEulerAngles = new(0, 0, ShakeDegrees * shake * MathF.Cos(sinceCrack * 50));
        if (step == steps.Length - 1) Fly(sinceCrack);
        if (step > cracks) OnCrack?.Invoke(step);
        cracks = step;
    }

    /// <summary>Of all pieces only these.</summary>
    public void Show(string[] pieces, string? another = null)
    {
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var piece = Transform[i].Object;
            piece.SetActive(piece.Name == another || pieces.Contains(piece.Name));
        }
    }

    protected override void Created()
    {
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform[i] is UIRect piece && piece.Object.Name.StartsWith("shard_", StringComparison.Ordinal))
                shards.Add((piece, piece.AnchoredPosition, piece.Object.Get<Image>()!));
        }
    }

    void Fly(float time)
    {
        float way = ShardSpeed * (1 - MathF.Exp(-ShardDrag * time)) / ShardDrag;
        float alpha = Math.Clamp(1 - (time - ShardTime) / (WholeTime - BurstTime - ShardTime), 0, 1);
        for (int i = 0; i < shards.Count; i++)
        {
            var (piece, home, picture) = shards[i];
            var fromFoot = home - foot;
            // The outer ones are hit harder.
            piece.AnchoredPosition = home + Vector2.Normalize(fromFoot) * (.75f + fromFoot.Length()) * way - new Vector2(0, Gravity * time * time / 2);
            piece.LocalEulerAngles = new(0, 0, -MathF.Sign(fromFoot.X) * (180 + i * 97 % 200) * time);
            picture.Color = Color.White.WithAlpha(alpha);
        }
    }
}
