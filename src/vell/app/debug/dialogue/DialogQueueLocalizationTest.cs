namespace Kestra.Vantrel.Dialog.Test;

/// <summary>Plays dialogues from the game's texts, one after the other.</summary>
public sealed class DialogQueueLocalizationTest : Component
{
    [Inject] readonly DialogQueue queue = null!;
    [Inject] readonly LocalizedDialogGenerator generator = null!;

    /// <summary>The key of each dialogue's first line.</summary>
    [Authored] public List<string> LocalizationKeys = [];

    protected override void Start()
    {
        foreach (string key in LocalizationKeys) generator.Generate(key, queue).Enqueue();
    }
}
