using System.Collections;
using Vell.Framework.Localization;
using Vell.Game.Board;

namespace Vell.Game.BattleUi;

/// <summary>Stands above a door that was tapped too early, and tells what it does and which tiles fill it.</summary>
public sealed class DoorHint : Component
{
    internal const string IsShown = "Shown";
    const float ReadingTime = 4;

    [Authored] public Animator animator = null!;
    [Authored] public Label title = null!, description = null!, tiles = null!;

    [Inject] readonly TileManager tileManager = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    Routine? leaving;

    /// <param name="TileId">Of the tiles that fill the door; null: nothing fills it yet.</param>
    public readonly record struct Text(string Title, string Description, string? TileId);

    public void Show(Text text, Transform door)
    {
        (title.Text, description.Text) = (text.Title, text.Description);
        var pictures = tileManager.SystemTiles.Where(tile => tile.TileID.ID == text.TileId).Select(static tile => $"<sprite name=\"{tile.PrevewTexture?.Name}\">");
        string filled = string.Join(' ', pictures);
        tiles.Object.SetActive(filled.Length > 0);
        tiles.Text = localizationHelper.GetLocalizedString("door_tiles", nameof(LocalizedTextCategory.combat)).Replace("[#tiles]", filled);
        StandAbove(door);
        animator.SetBool(IsShown, true);
        StartRoutine(ref leaving, LeaveLater());
    }

    /// <summary>As far as the screen's edges let it.</summary>
    void StandAbove(Transform door)
    {
        var rect = (UIRect)Transform;
        float space = (((UIRect)rect.Parent!).Rect.Width - rect.Rect.Width) / 2;
        rect.Position = rect.Position with { X = door.Position.X };
        rect.LocalPosition = rect.LocalPosition with { X = Math.Clamp(rect.LocalPosition.X, -space, space) };
    }

    IEnumerator LeaveLater()
    {
        yield return new WaitSeconds(ReadingTime);
        animator.SetBool(IsShown, false);
    }
}
