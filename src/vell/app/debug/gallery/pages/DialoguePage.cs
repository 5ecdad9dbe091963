/*
 * Starts conversations of the game from a column of buttons. Build makes a button per key, and
 * Opened installs the dialogue services and connects each button to its key. The derived pages
 * inherit both steps and replace just the name, the waiting time and the dialogue that Interact
 * starts.
 */
using System.Collections;
using Kestra.Vantrel.Dialog;
using Vell.Game.Dialogue;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Dialogues of the game, in its dialogue box.</summary>
class DialoguePage : GalleryPage
{
    /// <summary>
    /// Each key also serves as the name of its button's node, so the keys must differ from each
    /// other. The derived pages choose by index, 4 and 5, so changing the order changes what they
    /// show.
    /// </summary>
    static readonly string[] dialogueKeys =
    [
        "story_bt1_01_unlock_01", "tutorial_match_01", "hero_mode_intro_01", "brann_begin_b_01", "story_tr2_01_unlock_03", "story_tr1_10_win_03",
    ];

    /// <summary>
    /// Null until Opened has run, which StartDialogue relies on.
    /// </summary>
    VellDialogService? dialogService;

    public override string Name => "Dialogue";
    public override float SecondsAfterInteraction => 5;

    public override void Build(TemplateNode page)
    {
        for (int i = 0; i < dialogueKeys.Length; i++)
            page.Child(dialogueKeys[i]).At(162, 260 + i * 180, 800, 130).Button(KitColor.Violet, $"Conversation {i + 1}", size: 46);
    }

    public override void Opened(SceneObject page)
    {
        dialogService = DialogueServices.Install(page.Scene!.Container, page.Transform).Resolve<VellDialogService>();
        foreach (string key in dialogueKeys)
            page.Transform.Find(key)!.Object.Get<Button>()!.OnClick += () => dialogService.StartDialog(key, allowEnvironmentBg: true);
    }

    protected void StartDialogue(int index) => dialogService!.StartDialog(dialogueKeys[index], allowEnvironmentBg: true);

    /// <summary>Starts the first dialogue, and advances it to its second line.</summary>
    public override void Interact(SceneObject page)
    {
        StartDialogue(0);
        var queue = page.GetInChildren<DialogQueue>()!;
        // The routine returns to the caller at once and advances the queue 3 seconds later.
        // SecondsAfterInteraction is 5, which leaves about 2 seconds for the second line.
        queue.StartRoutine(AdvanceLater());

        IEnumerator AdvanceLater()
        {
            yield return new WaitRealSeconds(3);
            queue.TryAdvanceNow();
        }
    }
}

/// <summary>A character who hums, in the dialogue box for small speakers.</summary>
sealed class SmallDialoguePage : DialoguePage
{
    public override string Name => "Dialogue with a small speaker";
    public override float SecondsAfterInteraction => 2;
    public override void Interact(SceneObject page) => StartDialogue(4);
}

/// <summary>A line with a window that shows the place it is about.</summary>
sealed class DialoguePlacePage : DialoguePage
{
    public override string Name => "Dialogue with a place";
    public override float SecondsAfterInteraction => 2;
    public override void Interact(SceneObject page) => StartDialogue(5);
}
