namespace Vell.Game.Battle;

/// <summary>
/// How the battle line is drawn. Logic knows places along x; a screen held upright has less room than the line, so who runs at the
/// opponent is drawn with shorter steps, and who runs off with longer ones.
/// </summary>
static class BattleLine
{
    /// <summary>Pixels of the art kit in a unit: the homes are 30 units apart and 665 pixels.</summary>
    public const float PixelsPerUnit = 665 / 30f;

    /// <summary>Fighters who can strike each other are 10 units apart and 430 pixels.</summary>
    const float PixelsForward = 665 - 430, UnitsForward = 20;

    /// <summary>So many that nothing is left in sight of who has run off, not even a wing.</summary>
    const float PixelsBackward = 34;

    /// <summary>Between a home and the edge of the screen, and what stays free of it.</summary>
    public const float RoomBehind = (ScreenInfo.CanvasWidth - 665) / 2 / PixelsPerUnit - Margin;
    const float Margin = 8 / PixelsPerUnit;

    /// <summary>
    /// How far ahead of its home a fighter is drawn. Who runs at the opponent slows down before the strike; drawn like that it would run on
    /// the spot, so the picture gathers speed instead and arrives at the same moment.
    /// </summary>
    /// <param name="inset">What it is ahead while it stands at home.</param>
    public static float GetDrawnDistance(float ahead, float opponentAhead, float inset)
    {
        if (ahead <= 0) return inset + ahead * PixelsBackward / PixelsPerUnit;
        float together = ahead + MathF.Max(0, opponentAhead), time = TimeFor(together) / TimeFor(UnitsForward);
        float gathered = time * time;
        return ahead / together * gathered * PixelsForward / PixelsPerUnit + inset * (1 - gathered);
    }

    /// <summary>What it takes to come so much nearer, at a speed of one: the last steps are the slower the fewer are left.</summary>
    static float TimeFor(float way)
    {
        const float SlowAt = 5, SlowestAt = 1, Slowness = 10;
        float left = Math.Clamp(UnitsForward - way, 0, UnitsForward);
        float time = UnitsForward - MathF.Max(left, SlowAt);
        if (left < SlowAt) time += Slowness * MathF.Log(SlowAt / MathF.Max(left, SlowestAt));
        return left < SlowestAt ? time + Slowness * (SlowestAt - left) : time;
    }

    /// <summary>Art in units of the line.</summary>
    public static float FromPixels(float pixels) => pixels / PixelsPerUnit;
}
