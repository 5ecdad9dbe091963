using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

static class EnemyQueueTemplate
{
    /// <summary>
    /// The closer the ability is to being used, the larger its icon is and the more it trembles. The keys of clips are (seconds, value). The speed of the
    /// charging state is 0 because the charge of the ability sets the position in its clip.
    /// </summary>
    static readonly StateMachine iconMachine = new StateMachine("Enemy ability")
        .Bool(EnemyAbilityQueueVisualization.IsCompleteParameter)
        .State(EnemyAbilityQueueVisualization.ChargingState, new Clip(1)
            .Set<Image>("Body/Shade", static (shade, remaining) => shade.FillAmount = remaining, (0, 1), (1, 0, Ease.Linear))
            .Scale("Body", (0, .3f), (.04f, 1, Ease.Back), (.75f, 1), (1, 1.16f))
            .Turn("Body", (.8f, 0), (.83f, -5), (.86f, 5), (.89f, -6), (.92f, 6), (.95f, -7), (.98f, 7), (1, 0))
            .FadeGraphic("Body/Alarm", (.7f, 0), (1, .9f)).Fade("Body", (0, 1)), speed: 0)
        .State(EnemyAbilityQueueVisualization.EndedState, new Clip(.3f)
            .Scale("Body", (0, 1.16f), (.1f, 1.45f, Ease.Out), (.3f, .2f, Ease.In)).Fade("Body", (0, 1), (.15f, 1), (.3f, 0))
            .Turn("Body", (0, 0)))
        .Transition(EnemyAbilityQueueVisualization.ChargingState, EnemyAbilityQueueVisualization.EndedState, duration: 0,
            Condition.True(EnemyAbilityQueueVisualization.IsCompleteParameter));

    /// <summary>Builds the row of icons, which starts at the right edge, and below it the signs for a slowed or silenced enemy.</summary>
    public static void Build(TemplateNode node)
    {
        var group = node.Add<CanvasGroup>(group => (group.Interactable, group.BlocksRaycasts) = (false, false));
        var icons = node.Child("Icons").Strip(Anchor.Top, 110);
        var line = icons.Row(8, Alignment.MiddleRight);
        line.IsReversed = true;
        var template = BuildIcon(icons.Child("Ability").PreferredSize(110, 110));
        var slow = AddSign("Slow", 0, "kit/icons/slow");
        var silence = AddSign("Silence", 84, "kit/icons/silence");
        node.Add<EnemyAbilityQueue>(queue => (queue.enemyAbilityQueueVisualizationTemplate, queue.canvasGroup,
            queue.chargeRateDecreaseParticle, queue.silenceParticle) = (template, group, slow, silence));

        SceneObject AddSign(string name, float x, string picture)
        {
            var sign = node.Child(name, active: false).Rect(Anchor.TopRight, -18 - x, -122, 74, 74);
            sign.Picture(picture);
            sign.Add<Bob>();
            return sign.Object;
        }
    }

    static EnemyAbilityQueueVisualization BuildIcon(TemplateNode node)
    {
        var body = node.Child("Body").Fill();
        body.Add<CanvasGroup>();
        body.Child("Alarm").Fill(-44, -44, -44, -44).Picture("kit/fx/glow_coral");
        body.Child("Slot").Fill().Picture("kit/frames/queue_slot");
        var picture = body.Child("Picture").Fill(17, 17, 17, 17).Picture("kit/tiles/base_ability1");
        var shade = body.Child("Shade").Fill(16, 16, 16, 16).Picture("kit/frames/queue_shade");
        (shade.Type, shade.FillDirection) = (ImageType.Filled, FillDirection.TopToBottom);
        var animator = node.Add<Animator>(animator => animator.Machine = iconMachine);
        return node.Add<EnemyAbilityQueueVisualization>(visualization => (visualization.animator, visualization.spriteImage) = (animator, picture));
    }
}
