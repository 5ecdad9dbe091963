/*
 * Fills one team card from an alien's data: tier frame, level number and portrait, which is tinted
 * after a defeat. Show overwrites each of these parts, so a card can be used again.
 */
using System.Globalization;

namespace Vell.Game.BattleUi;

/// <summary>An alien of the team that fought.</summary>
public sealed class OutcomeTeamCard : Component
{
    static readonly Color beaten = Color.FromHex("#8F86B8");

    [Authored] internal TierFrame frame = null!;
    [Authored] internal RawImage face = null!;
    [Authored] internal Label level = null!;

    public void Show(AlienInstanceRecipe alien, bool hasWon)
    {
        frame.ShowTier(alien.Progress.StarTier.Current);
        ShowFace(World.Resources.Load<Sprite>($"fighters/{alien.Representation.AlienBase.BaseID}/portrait"));
        face.Color = hasWon ? Color.White : beaten;
        level.Text = alien.Progress.Level.Current.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>As much from the top as there is room for.</summary>
    void ShowFace(Sprite portrait)
    {
        var (min, size) = (portrait.UvMin, portrait.UvMax - portrait.UvMin);
        var room = face.Object.MakeRect().Rect.Size;
        // The portrait keeps its whole width and loses height at the bottom. In a room of 284 by
        // 246, seen is 246 / 284, about .87 of its height. UvMin counts from the top but UvRect
        // from the bottom, hence the 1 - below.
        float seen = size.Y * room.Y / room.X;
        (face.Texture, face.UvRect) = (portrait.Texture, new(min.X, 1 - min.Y - seen, size.X, seen));
    }
}
