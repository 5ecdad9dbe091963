using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.Game.Online;

/// <summary>A window about the server, over everything else. It is made for one use and gone once it is closed.</summary>
public abstract class OnlineModal : MenuModal
{
    protected bool IsClosing { get; private set; }

    public override void CloseModal()
    {
        // The server may answer when the whole scene has gone.
        if (IsClosing || IsDestroyed) return;
        IsClosing = true;
        base.CloseModal();
    }

    protected override void OnFinishCloseModal(PanelDeactivationContext context)
    {
        base.OnFinishCloseModal(context);
        Object.GameplayDestroy();
    }

    /// <summary>What happened is the first line; the code for support and what can be done are small below it.</summary>
    protected static void ShowMessage(Label label, string message)
    {
        int end = message.IndexOf('\n');
        label.Text = end < 0 ? message : $"{message[..end]}\n<size=80%><color=#B9A8FF>{message[(end + 1)..].Replace("\n\n", "\n")}</color></size>";
    }

    /// <summary>In as few lines as the words need.</summary>
    protected static void ShowDetails(Label? label, UserDebugDetails details) =>
        label?.Text = details.GenerateMultiLineDetailsString().TrimEnd().Replace("\n", "  •  ");

    /// <summary>Calls what the variable holds and clears it, so that a second tap does nothing.</summary>
    protected static void CallOnce(ref Action? action)
    {
        var call = action;
        action = null;
        call?.Invoke();
    }
}
