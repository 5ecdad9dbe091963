using Kestra.Vantrel.Util.AnimParameters;
using Vell.Game.BattleUi;
using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>The controls of a match. They slide away with the board's backing.</summary>
public sealed class MatchGameUI : Component
{
    /// <summary>They get how far the upper and the lower controls are away: 0 is here, 1 is gone.</summary>
    [Authored] public AnimParameterSelector TopHUDOut = new(), BottomHUDOut = new();

    /// <summary>Closes while there is nothing to be done on the board.</summary>
    [Authored] internal Animator shutter = null!;

    [Inject] readonly TileBackingUI backingUi = null!;
    [Inject] readonly PausePanel pausePanel = null!;
    [Inject] readonly DamageNumbersCanvas numbers = null!;

    public void OpenPausePanel() => pausePanel.OpenModal();

    /// <summary>Both sides have a counter there, and below it the icons of what works on their alien.</summary>
    protected override void Created() => (numbers.LeftMargin, numbers.RightMargin, numbers.WordsTop) = (280, 155, 490);

    protected override void Frame() => PauseWhen(World.Input.IsUnfocused || World.Input.KeysPressed.Contains(Key.Escape));
    protected override void ApplicationPaused(bool paused) => PauseWhen(World.Input.IsUnfocused);

    protected override void Activated()
    {
        backingUi.HideState.OnValueChanged += Close;
        backingUi.HideTop.OnValueChanged += Slide;
        backingUi.HideBottom.OnValueChanged += Slide;
    }

    protected override void Deactivated()
    {
        backingUi.HideState.OnValueChanged -= Close;
        backingUi.HideTop.OnValueChanged -= Slide;
        backingUi.HideBottom.OnValueChanged -= Slide;
    }

    void PauseWhen(bool wanted)
    {
        if (wanted && pausePanel.ModalFullyClosed.Current) OpenPausePanel();
    }

    void Close() => shutter.SetBool(BattleHUD.IsTileDoorClosed, backingUi.HideState.TryGetCurrentValue(out _));

    void Slide()
    {
        TopHUDOut.ApplyFloat(backingUi.HideTop.Current);
        BottomHUDOut.ApplyFloat(backingUi.HideBottom.Current);
    }
}
