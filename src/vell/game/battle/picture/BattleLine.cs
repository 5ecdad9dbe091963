namespace Vell.Game.Battle;

/// <summary>
/// Calculates where fighters are drawn on the battle line. An upright screen has less room than the line needs, so a fighter that runs at the
/// opponent is drawn with shorter steps, and one that runs off with longer ones.
/// </summary>
static class BattleLine
{
    /// <summary>The distance between the homes of the two sides, as drawn and in the rules of the battle.</summary>
    const float HomeDistanceInPixels = 665, HomeDistanceInUnits = 30;

    /// <summary>The distance at which two fighters can strike each other, as drawn and in the rules of the battle.</summary>
    const float StrikeDistanceInPixels = 430, StrikeDistanceInUnits = 10;

    /// <summary>Pixels of the art kit per unit.</summary>
    public const float PixelsPerUnit = HomeDistanceInPixels / HomeDistanceInUnits;

    /// <summary>How much closer two fighters come before a strike.</summary>
    const float PixelsForward = HomeDistanceInPixels - StrikeDistanceInPixels, UnitsForward = HomeDistanceInUnits - StrikeDistanceInUnits;

    /// <summary>Pixels per unit behind the home: enough to hide every part of a fighter that has run off.</summary>
    const float PixelsBackward = 34;

    /// <summary>The room between a home and the edge of the screen, without the margin that stays free.</summary>
    public const float RoomBehind = (ScreenInfo.CanvasWidth - HomeDistanceInPixels) / 2 / PixelsPerUnit - Margin;
    const float Margin = 8 / PixelsPerUnit;

    /// <summary>
    /// Returns how far ahead of its home a fighter is drawn. A fighter slows down before its strike, which would look like running on the spot.
    /// So its picture accelerates instead, and arrives at the same moment.
    /// </summary>
    /// <param name="inset">How far ahead the fighter is drawn while it stands at home.</param>
    public static float GetDrawnDistance(float ahead, float opponentAhead, float inset)
    {
        if (ahead <= 0) return inset + ahead * PixelsBackward / PixelsPerUnit;
        float totalDistance = ahead + MathF.Max(0, opponentAhead), time = TimeFor(totalDistance) / TimeFor(UnitsForward);
        float progress = time * time;
        return ahead / totalDistance * progress * PixelsForward / PixelsPerUnit + inset * (1 - progress);
    }

    /// <summary>Returns how long fighters take to come closer by this distance at speed 1.</summary>
    static float TimeFor(float distance)
    {
        // A fighter's speed falls with the remaining distance from SlowAt on, and stays at a tenth from SlowestAt on.
        const float SlowAt = 5, SlowestAt = 1, Slowness = 10;
        float remaining = Math.Clamp(UnitsForward - distance, 0, UnitsForward);
        float time = UnitsForward - MathF.Max(remaining, SlowAt);
        if (remaining < SlowAt) time += Slowness * MathF.Log(SlowAt / MathF.Max(remaining, SlowestAt));
        return remaining < SlowestAt ? time + Slowness * (SlowestAt - remaining) : time;
    }

    /// <summary>Converts pixels of the art kit to units of the battle line.</summary>
    public static float FromPixels(float pixels) => pixels / PixelsPerUnit;
}
