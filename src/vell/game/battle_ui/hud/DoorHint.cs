using System.Collections;
using Vell.Framework.Localization;
using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>Stands above a door that was tapped too early, and tells what it does and which tiles fill it. Whoever plays on has read enough.</summary>
public sealed class DoorHint : Component
{
    internal const string IsShown = "Shown";
    const float ReadingTime = 2.5f, Margin = 18;

    [Authored] public Animator animator = null!;
    [Authored] public Label title = null!, description = null!, tiles = null!;

    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    Routine? leaving;

    /// <param name="TileId">Of the tiles that fill the door; null: nothing fills it yet.</param>
    public readonly record struct Text(string Title, string Description, string? TileId);

    public void Show(Text text, Transform door)
    {
        (title.Text, description.Text) = (text.Title, text.Description);
        tiles.Object.SetActive(text.TileId != null);
        tiles.Text = localizationHelper.GetLocalizedString("door_tiles", nameof(LocalizedTextCategory.combat)).Replace("[#tiles]", PicturesOf(text.TileId));
        StandAbove(door);
        animator.SetBool(IsShown, true);
        StartRoutine(ref leaving, LeaveLater());
    }

    protected override void Frame()
    {
        if (leaving is { IsRunning: true } && (combatSystem.IsDecided || World.Input.Touches.Exists(static touch => touch.Phase == TouchPhase.Began))) Leave();
    }

    /// <summary>An alien's own tiles may do the work of others.</summary>
    string PicturesOf(string? tileId) => string.Join(" / ", combatSystem.PlayerCharacterBattleController.Representation.AlienBase.AlienTiles
        .Where(tile => tile.TileID.ID == tileId).Select(static tile => $"<sprite name=\"{tile.PrevewTexture?.Name}\">"));

    /// <summary>As far as the screen's edges let it.</summary>
    void StandAbove(Transform door)
    {
        var rect = (UIRect)Transform;
        float space = (((UIRect)rect.Parent!).Rect.Width - rect.Rect.Width) / 2 - Margin;
        rect.Position = rect.Position with { X = door.Position.X };
        rect.LocalPosition = rect.LocalPosition with { X = Math.Clamp(rect.LocalPosition.X, -space, space) };
    }

    IEnumerator LeaveLater()
    {
        yield return new WaitSeconds(ReadingTime);
        Leave();
    }

    void Leave()
    {
        animator.SetBool(IsShown, false);
        StopRoutine(leaving);
    }
}
