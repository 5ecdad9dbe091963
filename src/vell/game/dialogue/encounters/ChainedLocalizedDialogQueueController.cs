using Kestra.Vantrel.Dialog;

namespace GRB.Dialog;

/// <summary>
/// Plays dialogues exactly as they are authored. <see cref="Vell.Game.Dialogue.VellDialogService"/> also fills in the main character and the place.
/// </summary>
public sealed class ChainedLocalizedDialogQueueController : Component
{
    internal const string Template = "Prefabs/Dialog/DialogController";

    [Inject] readonly DialogQueue queue = null!;
    [Inject] readonly LocalizedDialogGenerator generator = null!;

    public IPendingDialog StartDialog(string? dialogStartKey) => generator.Generate(dialogStartKey, queue).Enqueue();

    [Template(Template)]
    static void Build(TemplateNode node) => node.Add<ChainedLocalizedDialogQueueController>();
}
