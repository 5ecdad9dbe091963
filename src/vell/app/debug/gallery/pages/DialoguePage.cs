using System.Collections;
using Kestra.Vantrel.Dialog;
using Vell.Game.Dialogue;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Conversations of the game, in its dialogue box.</summary>
class DialoguePage : GalleryPage
{
    static readonly string[] conversations =
    [
        "story_bt1_01_unlock_01", "tutorial_match_01", "hero_mode_intro_01", "brann_begin_b_01", "story_tr2_01_unlock_03", "story_tr1_10_win_03",
    ];

    VellDialogService? dialogue;

    public override string Name => "Dialogue";
    public override float PokeTime => 5;

    public override void Build(TemplateNode page)
    {
        for (int i = 0; i < conversations.Length; i++)
            page.Child(conversations[i]).At(162, 260 + i * 180, 800, 130).Button(KitColor.Violet, $"Conversation {i + 1}", size: 46);
    }

    public override void Opened(SceneObject page)
    {
        dialogue = DialogueServices.Install(page.Scene!.Container, page.Transform).Resolve<VellDialogService>();
        foreach (string key in conversations)
            page.Transform.Find(key)!.Object.Get<Button>()!.OnClick += () => dialogue.StartDialog(key, allowEnvironmentBg: true);
    }

    protected void Start(int conversation) => dialogue!.StartDialog(conversations[conversation], allowEnvironmentBg: true);

    /// <summary>Starts the first conversation and advances it to the answer.</summary>
    public override void Interact(SceneObject page)
    {
        Start(0);
        var queue = page.GetInChildren<DialogQueue>()!;
        queue.StartRoutine(Answer());

        IEnumerator Answer()
        {
            yield return new WaitRealSeconds(3);
            queue.TryAdvanceNow();
        }
    }
}

/// <summary>A character who hums, in the dialogue box for small speakers.</summary>
sealed class SmallDialoguePage : DialoguePage
{
    public override string Name => "Dialogue small";
    public override float PokeTime => 2;
    public override void Interact(SceneObject page) => Start(4);
}

/// <summary>A line with a window that shows the place it is about.</summary>
sealed class DialoguePlacePage : DialoguePage
{
    public override string Name => "Dialogue place";
    public override float PokeTime => 2;
    public override void Interact(SceneObject page) => Start(5);
}
