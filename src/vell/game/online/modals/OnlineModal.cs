using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.Game.Online;

/// <summary>A window about the server connection, in front of everything else. It is used once and destroyed when it is closed.</summary>
public abstract class OnlineModal : MenuModal
{
    protected bool IsClosing { get; private set; }

    public override void CloseModal()
    {
        // The scene may have been destroyed by the time the server responds.
        if (IsClosing || IsDestroyed) return;
        IsClosing = true;
        base.CloseModal();
    }

    protected override void OnFinishCloseModal(PanelDeactivationContext context)
    {
        base.OnFinishCloseModal(context);
        Object.GameplayDestroy();
    }

    /// <summary>Shows the first line, which says what happened, in the normal size. The support code and the advice below it are small.</summary>
    protected static void ShowMessage(Label label, string message)
    {
        int end = message.IndexOf('\n');
        label.Text = end < 0 ? message : $"{message[..end]}\n<size=80%><color=#B9A8FF>{message[(end + 1)..].Replace("\n\n", "\n")}</color></size>";
    }

    /// <summary>Joins the lines of the details, so that they take as little height as possible.</summary>
    protected static void ShowDetails(Label? label, UserDebugDetails details) =>
        label?.Text = details.GenerateMultiLineDetailsString().TrimEnd().Replace("\n", "  •  ");

    /// <summary>Calls the action and clears the variable, so that a second tap has no effect.</summary>
    protected static void CallOnce(ref Action? action)
    {
        var call = action;
        action = null;
        call?.Invoke();
    }
}
