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

    /// <summary>The speed of the spin at the start, and the fraction of it that is left at the first crack.</summary>
    const float SpinFramesPerSecond = 20, SlowestSpin = .25f;

    const float ShakeDegrees = 3, ShakeTime = .4f, ShakeRadiansPerSecond = 50;

    /// <summary>Lengths are in drawing widths, times in seconds.</summary>
    const float ShardSpeed = 5, ShardDrag = 2.5f, Gravity = 2.4f, ShardTimeBeforeFading = .6f;

    /// <summary>The point from which the shards fly apart, relative to the drawing's centre and in drawing widths.</summary>
    static readonly Vector2 burstOrigin = new(0, -.15f);

    static readonly float[] crackTimes = [1.6f, 2.6f, 3.4f, BurstTime];
    static readonly string[] spinFrames = ["crystal", "turn_1", "turn_2", "turn_3", "turn_4"];

    /// <summary>The visible parts after 0 to 3 cracks and after the burst. Before the first crack, a frame of the spin is visible, too.</summary>
    static readonly string[][] steps =
    [
        ["glow", "base"], ["glow", "crystal", "eyes", "crack_1", "base"], ["glow", "crystal", "eyes_open", "crack_2", "base"],
        ["glow", "crystal", "eyes_open", "crack_3", "base", "beams"],
        ["socket", "stump", "base", "shard_1", "shard_2", "shard_3", "shard_4", "shard_5", "shard_6", "shard_7", "shard_8"],
    ];

    readonly List<(UIRect Piece, Vector2 RestPosition, Image Picture)> shards = [];
    int lastStep;

    /// <summary>Raised when the crystal cracks (1 to 3) and when it bursts (4).</summary>
    public event Action<int>? OnCrack;

    /// <param name="time">Seconds since the opening started.</param>
    public void PoseAt(float time)
    {
        int step = Array.FindLastIndex(crackTimes, crack => time >= crack) + 1;
        // The spin slows down evenly until the first crack.
        string? spinFrame = step == 0
            ? spinFrames[(int)(SpinFramesPerSecond * time * (1 - (1 - SlowestSpin) / 2 * time / crackTimes[0])) % spinFrames.Length] : null;
        Show(steps[step], spinFrame);
        float sinceCrack = step == 0 ? ShakeTime : time - crackTimes[step - 1];
        float shake = step == steps.Length - 1 ? 0 : MathF.Max(0, 1 - sinceCrack / ShakeTime);
        Transform.LocalEulerAngles = new(0, 0, ShakeDegrees * shake * MathF.Cos(sinceCrack * ShakeRadiansPerSecond));
        if (step == steps.Length - 1) MoveShards(sinceCrack);
        if (step > lastStep) OnCrack?.Invoke(step);
        lastStep = step;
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

    /// <param name="time">Seconds since the burst.</param>
    void MoveShards(float time)
    {
        float distance = ShardSpeed * (1 - MathF.Exp(-ShardDrag * time)) / ShardDrag;
        float alpha = Math.Clamp(1 - (time - ShardTimeBeforeFading) / (WholeTime - BurstTime - ShardTimeBeforeFading), 0, 1);
        for (int i = 0; i < shards.Count; i++)
        {
            var (piece, restPosition, picture) = shards[i];
            var fromOrigin = restPosition - burstOrigin;
            // The outer shards fly faster.
            piece.AnchoredPosition = restPosition + Vector2.Normalize(fromOrigin) * (.75f + fromOrigin.Length()) * distance - new Vector2(0, Gravity * time * time / 2);
            // Each shard turns at its own speed, between 180 and 380 degrees per second.
            piece.LocalEulerAngles = new(0, 0, -MathF.Sign(fromOrigin.X) * (180 + i * 97 % 200) * time);
            picture.Color = Color.White.WithAlpha(alpha);
        }
    }
}
