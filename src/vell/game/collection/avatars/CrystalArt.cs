namespace Vell.Game.Collection;

/// <summary>
/// The parts of a crystal and its opening animation: the crystal spins, cracks three times while eyes look out, and bursts. The animator's trigger
/// "Open" starts it.
/// </summary>
public sealed class CrystalArt : Component
{
    public const string OpenTrigger = "Open";
    internal const string OpeningState = "CrystalOpening";

    /// <summary>Seconds from the start to the burst, and until the last shard is gone.</summary>
    public const float BurstTime = 4, WholeTime = 5;

    const float SlowestSpin = .25f, SpinsPerSecond = 20;
    const float ShakeDegrees = 3, ShakeTime = .4f;
    const float ShardSpeed = 5, ShardDrag = 2.5f, Gravity = 2.4f, ShardTime = .6f;

    /// <summary>The point from which the shards fly apart, relative to the drawing's centre and in drawing widths.</summary>
    static readonly Vector2 foot = new(0, -.15f);

    static readonly float[] crackTimes = [1.6f, 2.6f, 3.4f, BurstTime];
    static readonly string[] spinning = ["crystal", "turn_1", "turn_2", "turn_3", "turn_4"];

    /// <summary>The visible parts for each number of cracks.</summary>
    static readonly string[][] steps =
    [
        ["glow", "base"], ["glow", "crystal", "eyes", "crack_1", "base"], ["glow", "crystal", "eyes_open", "crack_2", "base"],
        ["glow", "crystal", "eyes_open", "crack_3", "base", "beams"],
        ["socket", "stump", "base", "shard_1", "shard_2", "shard_3", "shard_4", "shard_5", "shard_6", "shard_7", "shard_8"],
    ];

    readonly List<(UIRect Piece, Vector2 Home, Image Picture)> shards = [];
    int cracks;

    /// <summary>Raised when the crystal cracks (1 to 3) and when it bursts (4).</summary>
    public event Action<int>? OnCrack;

    /// <param name="time">Seconds since the opening started.</param>
    public void PoseAt(float time)
    {
        int step = Array.FindLastIndex(crackTimes, crack => time >= crack) + 1;
        string? spinFrame = step == 0 ? spinning[(int)(SpinsPerSecond * time * (1 - (1 - SlowestSpin) / 2 * time / crackTimes[0])) % spinning.Length] : null;
        Show(steps[step], spinFrame);
        float sinceCrack = step == 0 ? ShakeTime : time - crackTimes[step - 1];
        float shake = step == steps.Length - 1 ? 0 : MathF.Max(0, 1 - sinceCrack / ShakeTime);
        Transform.LocalEulerAngles = new(0, 0, ShakeDegrees * shake * MathF.Cos(sinceCrack * 50));
        if (step == steps.Length - 1) Fly(sinceCrack);
        if (step > cracks) OnCrack?.Invoke(step);
        cracks = step;
    }

    /// <summary>Shows only these pieces and hides all others.</summary>
    public void Show(string[] pieces, string? extraPiece = null)
    {
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var piece = Transform[i].Object;
            piece.SetActive(piece.Name == extraPiece || pieces.Contains(piece.Name));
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
        float distance = ShardSpeed * (1 - MathF.Exp(-ShardDrag * time)) / ShardDrag;
        float alpha = Math.Clamp(1 - (time - ShardTime) / (WholeTime - BurstTime - ShardTime), 0, 1);
        for (int i = 0; i < shards.Count; i++)
        {
            var (piece, home, picture) = shards[i];
            var fromFoot = home - foot;
            // The outer shards fly faster.
            piece.AnchoredPosition = home + Vector2.Normalize(fromFoot) * (.75f + fromFoot.Length()) * distance - new Vector2(0, Gravity * time * time / 2);
            piece.LocalEulerAngles = new(0, 0, -MathF.Sign(fromFoot.X) * (180 + i * 97 % 200) * time);
            picture.Color = Color.White.WithAlpha(alpha);
        }
    }
}
