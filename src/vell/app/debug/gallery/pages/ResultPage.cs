using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Ads;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>Results of battles that a player on the real server has just won or lost against their own team. The player keeps the rewards.</summary>
class ResultPage : GalleryPage
{
    public override string Name => "Battle result";
    public override float SecondsAfterInteraction => 4;

    public override void Build(TemplateNode page)
    {
        page.Child("Victory").At(212, 420, 700, 150).Button(KitColor.Amber, "Victory");
        page.Child("Defeat").At(212, 620, 700, 150).Button(KitColor.Violet, "Defeat");
        page.Child("Growth").At(212, 820, 700, 150).Button(KitColor.Violet, "Victory with level-up");
        page.Child("Comfort").At(212, 1020, 700, 150).Button(KitColor.Violet, "Video after a defeat");
    }

    public override void Opened(SceneObject page)
    {
        var battleEnding = page.Add<BattleEnding>();
        OnClicked("Victory", () => battleEnding.Show(isVictory: true));
        OnClicked("Defeat", () => battleEnding.Show(isVictory: false));
        OnClicked("Growth", () => battleEnding.Show(isVictory: true, levelsUp: true));
        OnClicked("Comfort", battleEnding.OfferVideo);

        void OnClicked(string name, Func<IEnumerator> show) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += () => battleEnding.StartRoutine(show());
    }

    public override void Interact(SceneObject page) => Click(page, "Victory");

    protected static void Click(SceneObject page, string button) => page.Transform.Find(button)!.Object.Get<Button>()!.Click();

    /// <summary>Shows what follows after a battle.</summary>
    sealed class BattleEnding : Component
    {
        Container? services;

        /// <summary>Shows the offer of a reward video that players get after a defeat, once they know the game.</summary>
        public IEnumerator OfferVideo()
        {
            yield return LoadServices();
            services?.Resolve<RewardVideoModalDefeat.Factory>().Create().amount.Text = "20";
        }

        IEnumerator LoadServices()
        {
            var playerRequest = Object.Scene!.Container.Resolve<GalleryPlayer>().GetServices();
            yield return playerRequest.ToYieldInstruction();
            if (playerRequest.IsResolved()) services ??= RewardStage.SetUp(Object, playerRequest.Result).Services.CreateSubContainer(Install, Transform);
        }

        public IEnumerator Show(bool isVictory, bool levelsUp = false)
        {
            yield return LoadServices();
            if (services == null) yield break;
            var encounter = CreateEncounter(services);
            if (levelsUp) StartRoutine(LevelUpAlien());
            yield return services.Resolve<BattleEndManager>().StartBattleEnd(new(isVictory ? EncounterOutcome.win : EncounterOutcome.loss, encounter,
                [new(TeamType.Player, encounter.LeftTeam, isVictory), new(TeamType.AI, encounter.RightTeam, !isVictory)])).ToYieldInstruction();
            World.Scenes.Find<BattleResultPanel>(includeInactive: false)?.SetActive(false, skipIn: false);
        }

        /// <summary>Levels an alien up as the player would: the first tap asks for confirmation, the second one pays.</summary>
        IEnumerator LevelUpAlien()
        {
            BattleResultPanel? panel = null;
            yield return new WaitUntil(() => (panel = World.Scenes.Find<BattleResultPanel>(includeInactive: false)) is { IsWaiting: true });
            var button = panel!.Object.GetInChildren<ExpVisualizerComp>()?.LevelUpButton;
            if (button is { IsActiveAndEnabled: true }) button.ClickButton();
            yield return new WaitSeconds(.8f);
            // Somebody at the screen may have tapped the button already.
            if (button is { IsActiveAndEnabled: true }) button.ClickButton();
        }

        static IEncounterInstance CreateEncounter(Container services) => services.Resolve<EncounterFactoryDefault>()
            .Create(environment: null, encounterScripting: null, rewardsFixed: null, rewardsLottery: null);

        static void Install(Container container)
        {
            container.Bind<IEncounterInstance>().ToMethod(static context => CreateEncounter(context.Container)).Single();
            container.Bind<IGridInfo>().ToInstance(new SimulatedBoard());
            container.Bind<MatchSoundManager>().ToComponentOfTemplate(MatchSoundManager.Template).Single();
            container.Install<AdsInstaller>();
            container.Install<BattleEndInstaller>();
        }
    }
}

/// <summary>The result of a lost battle.</summary>
sealed class DefeatPage : ResultPage
{
    public override string Name => "Battle result after a defeat";
    public override void Interact(SceneObject page) => Click(page, "Defeat");
}

/// <summary>The offer of coins for watching a video, after a defeat.</summary>
sealed class VideoOfferPage : ResultPage
{
    public override string Name => "Battle result with a video";
    public override float SecondsAfterInteraction => 2;
    public override void Interact(SceneObject page) => Click(page, "Comfort");
}

/// <summary>An alien that is levelled up after a victory.</summary>
sealed class GrowthPage : ResultPage
{
    public override string Name => "Battle result with a level-up";
    public override float SecondsAfterInteraction => 5.5f;
    public override void Interact(SceneObject page) => Click(page, "Growth");
}
