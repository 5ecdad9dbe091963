using Kestra.Vantrel.Util.AnimParameters;
using Vell.Game.BattleUi;
using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>The controls of a match. They slide away together with the board's backing.</summary>
public sealed class MatchGameUI : Component
{
    /// <summary>Receive how far the upper and the lower controls have moved away: 0 is fully visible, 1 is gone.</summary>
    [Authored] public AnimParameterSelector TopHUDOut = new(), BottomHUDOut = new();

    /// <summary>Closes while there is nothing to do on the board.</summary>
    [Authored] internal Animator shutter = null!;

    [Inject] readonly TileBackingUI backingUi = null!;
    [Inject] readonly PausePanel pausePanel = null!;
    [Inject] readonly DamageNumbersCanvas numbers = null!;

    public void OpenPausePanel() => pausePanel.OpenModal();

    /// <summary>Leaves room for the counter of each side, and for the status icons below it.</summary>
    protected override void Created() => (numbers.LeftMargin, numbers.RightMargin, numbers.WordsTop) = (280, 155, 490);

    protected override void Frame() => PauseIf(World.Input.IsUnfocused || World.Input.KeysPressed.Contains(Key.Escape));
    protected override void ApplicationPaused(bool paused) => PauseIf(World.Input.IsUnfocused);

    protected override void Activated()
    {
        backingUi.HideState.OnValueChanged += UpdateShutter;
        backingUi.HideTop.OnValueChanged += Slide;
        backingUi.HideBottom.OnValueChanged += Slide;
    }

    protected override void Deactivated()
    {
        backingUi.HideState.OnValueChanged -= UpdateShutter;
        backingUi.HideTop.OnValueChanged -= Slide;
        backingUi.HideBottom.OnValueChanged -= Slide;
    }

    void PauseIf(bool shouldPause)
    {
        if (shouldPause && pausePanel.ModalFullyClosed.Current) OpenPausePanel();
    }

    void UpdateShutter() => shutter.SetBool(BattleHUD.IsTileDoorClosedParameter, backingUi.HideState.TryGetCurrentValue(out _));

    void Slide()
    {
        TopHUDOut.ApplyFloat(backingUi.HideTop.Current);
        BottomHUDOut.ApplyFloat(backingUi.HideBottom.Current);
    }
}
