using System.Collections;
using Vell.Framework.Localization;
using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>
/// The hint above a door that was tapped too early. It explains what the door does and which tiles fill it, and disappears after a moment or at
/// the next touch.
/// </summary>
public sealed class DoorHint : Component
{
    internal const string IsShownParameter = "Shown";

    /// <summary>The time to read the title and the tiles, in seconds, and the speed at which the description is read.</summary>
    const float TitleTime = 2.5f, LettersPerSecond = 17;

    /// <summary>The minimum distance to the sides of the screen.</summary>
    const float Margin = 18;

    [Authored] public Animator animator = null!;
    [Authored] public Label title = null!, description = null!, tiles = null!;

    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    Routine? hideRoutine;

    /// <param name="TileId">The ID of the tiles that fill the door. Null if nothing can fill it yet.</param>
    public readonly record struct Text(string Title, string Description, string? TileId);

    public void Show(Text text, Transform door)
    {
        (title.Text, description.Text) = (text.Title, text.Description);
        tiles.Object.SetActive(text.TileId != null);
        tiles.Text = localizationHelper.GetLocalizedString("door_tiles", nameof(LocalizedTextCategory.combat)).Replace("[#tiles]", GetTilePictures(text.TileId));
        MoveAbove(door);
        animator.SetBool(IsShownParameter, true);
        StartRoutine(ref hideRoutine, HideLater());
    }

    protected override void Frame()
    {
        if (hideRoutine is { IsRunning: true } && (combatSystem.IsDecided || World.Input.Touches.Exists(static touch => touch.Phase == TouchPhase.Began))) Hide();
    }

    /// <summary>
    /// Returns the pictures of the tiles with this ID. There may be two, because an alien's type tile shares its ID with a basic tile.
    /// </summary>
    string GetTilePictures(string? tileId) => string.Join(" / ", combatSystem.PlayerCharacterBattleController.Representation.AlienBase.AlienTiles
        .Where(tile => tile.TileID.ID == tileId).Select(static tile => $"<sprite name=\"{tile.PrevewTexture?.Name}\">"));

    /// <summary>Moves the hint above the door, as far as the edges of the screen allow.</summary>
    void MoveAbove(Transform door)
    {
        var rect = (UIRect)Transform;
        float maxOffset = (((UIRect)rect.Parent!).Rect.Width - rect.Rect.Width) / 2 - Margin;
        rect.Position = rect.Position with { X = door.Position.X };
        rect.LocalPosition = rect.LocalPosition with { X = Math.Clamp(rect.LocalPosition.X, -maxOffset, maxOffset) };
    }

    IEnumerator HideLater()
    {
        yield return new WaitSeconds(TitleTime + description.Text.Length / LettersPerSecond);
        Hide();
    }

    void Hide()
    {
        animator.SetBool(IsShownParameter, false);
        StopRoutine(hideRoutine);
    }
}
