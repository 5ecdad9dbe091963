namespace Vell.Game.BattleUi;

/// <summary>Triggers the responses of its object at every tap on one of the battle's buttons, while it is enabled.</summary>
public abstract class ButtonDispatcher : VantrelInitializableBehaviour
{
    [Inject] readonly ActionResponseEmitter emitter = null!;

    Button? button;

    /// <summary>Returns null if the battle doesn't have this button.</summary>
    protected abstract Button? FindButton();

    protected override void InitializedThenEnabled()
    {
        button = FindButton();
        if (button != null) button.OnClick += Emit;
    }

    protected override void Deactivated()
    {
        if (button != null) button.OnClick -= Emit;
        button = null;
    }

    void Emit() => emitter.EmitResponse();
}
