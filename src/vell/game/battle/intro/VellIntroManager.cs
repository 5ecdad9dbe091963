using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>
/// Stages what happens before and after the fight: the entrances, the choice of the first alien, and the hero's return. Until the player's alien
/// stands on the field, the board is closed and the doors (the buttons for abilities and swaps) are hidden.
/// </summary>
public sealed partial class VellIntroManager : VantrelInitializableBehaviour, IBattleIntro
{
    const float EffectDelay = .3f, TransformationTime = 1, ShutterDelay = 1.3f;

    /// <summary>The radius around the hero that the camera keeps in view, while the hero is alone and when the enemy has joined.</summary>
    const float HeroRadius = 1, HeroRadiusWithEnemy = 2;

    [Inject] readonly VellCameraTargetGroup targetGroup = null!;
    [Inject] readonly VellIntroEffects introEffects = null!;
    [Inject] readonly IEncounterInstance combatEncounter = null!;
    [Inject] readonly VellCombatCameraManager combatCameraManager = null!;
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;
    [Inject] readonly AlienSelectionPanel.Pool selectionPool = null!;
    [Inject] readonly BattleHUD battleHud = null!;
    [Inject] readonly Battlefield battlefield = null!;
    [Inject] readonly VellCharacterContainer characterContainer = null!;
    [Inject] readonly VellGameSettings gameSettings = null!;
    [Inject] readonly VellCharacterIntroController.Factory characterIntroFactory = null!;
    [Inject] readonly MatchSoundManager matchSoundManager = null!;
    [Inject] readonly IGridAction gridAction = null!;
    [Inject] readonly EffectPool effects = null!;
    [Inject] readonly FighterPlacement placement = null!;
    [Inject] readonly BattleDialogues dialogues = null!;

    /// <summary>The effects for a human figure that transforms into an alien or back, one for each figure.</summary>
    [Authored] internal SceneObject[] effectSwapTemplates = [];
    [Authored] public float timeWaitVellIntro = .2f;
    [Authored] public float timeWaitCameraExpand = .5f;

    /// <summary>How much more than the enemy's own radius the camera keeps in view while the enemy enters.</summary>
    [Authored] public float radiusBase = 2;

    /// <summary>The human figures on the player's side, indexed by <see cref="IntroCharacter"/>.</summary>
    readonly List<VellCharacterIntroController> characterLeftIntro = [];
    readonly LensManager<Lens> overrideVellWinAnimation = new();
    VellCharacterBattleController characterRight = null!;
    Lens? tileDoorClosed, hideInitialCombatHUD, boardLockLens;
    bool updateLeftRadius, updateRightRadius;

    CameraTargetGroup.Target PlayerTarget => targetGroup.TargetGroup.Targets[0];
    CameraTargetGroup.Target EnemyTarget => targetGroup.TargetGroup.Targets[1];
    CameraFraming? IntroFraming => combatCameraManager.GetFramingComponent(VellCombatCameraManager.CameraType.Intro);
    VellCharacterIntroController Hero => characterLeftIntro[(int)IntroCharacter.Vell];

    /// <summary>The opponent, whose theme is played during the dialogue before the fight. Null if there is no dialogue.</summary>
    ICharacterBase? Speaker => combatEncounter.DialogInformation.StartCombatDialogueIds is { Count: > 0 } && combatEncounter.RightTeam.Characters is [var opponent, ..]
        ? opponent.CharacterRecipe.Representation.CharacterBase : null;

    VersusPlates? Plates => battleHud.Object.GetInChildren<VersusPlates>();

    public void SetupIntro() => SetupCharacterAssets();

    public void SetupCharacterAssets()
    {
        Initialize();
        placement.PlaceTeam(combatEncounter.LeftTeam, Side.Left);
        float halfDistance = battlefield.BattleFieldLength / 2;
        AddIntroCharacter(gameSettings.VellResource, new(-halfDistance, 0, 0));
        // The second figure stands behind the hero, a little closer to the enemy.
        if (combatEncounter.LeftTeam.Aliens.Exists(static alien => alien.Representation.AlienBase.IntroCharacter == IntroCharacter.Drosk))
            AddIntroCharacter(gameSettings.DroskResource, new(-.8f * halfDistance, 0, 30));
        placement.PlaceTeam(combatEncounter.RightTeam, Side.Right);
        characterRight = characterBattleManager.GetActiveForSide(Side.Right)!;
    }

    public IEnumerator RunIntro()
    {
        boardLockLens = gridAction.GridManipulation.LockGrid(lockPattern: null);
        yield return IntroInLeftCharacter();
        introEffects.EndLeftIntro();
        yield return new WaitSeconds(timeWaitVellIntro);
        using var themeAnnouncement = Speaker is { } speaker ? matchSoundManager.AnnounceTheme(speaker) : null;
        yield return IntroInRightCharacter();
        yield return new WaitSeconds(.7f * timeWaitCameraExpand);
        introEffects.EndRightIntro();
        yield return new WaitSeconds(.3f * timeWaitCameraExpand);
        SetScreenX(.5f);
        radiusBase = 0;
        yield return IntroCameraExpand();
        yield return IntroDialogue();
    }

    public IEnumerator RunAlienSwap()
    {
        // The player may have paused the game at the very end of the dialogue. The selection must not open above the pause panel.
        while (World.Time.Scale == 0) yield return null;
        int chosenIndex = 0;
        AlienSelectionPanel? panel = null;
        if (!selectionPool.SkipSelection())
        {
            // The player must choose: canCancel only has an effect on swaps.
            var choice = new Deferred();
            panel = selectionPool.Spawn(new(
                combatEncounter.LeftTeam.Aliens, combatEncounter.RightTeam.Aliens[0], choice, isSwap: false, canCancel: true));
            while (choice.IsPending()) yield return null;
            chosenIndex = panel.CachedIndex;
        }

        int figureIndex = characterBattleManager.GetCharacterInfoForIndex(Side.Left, chosenIndex).IntroIndex;
        StartRoutine(characterLeftIntro[figureIndex].PlayTransformation());
        yield return new WaitSeconds(TransformationTime);
        // While it closes, the panel shows which alien was chosen. The alien enters afterwards.
        while (panel.IsAlive() && panel.IsActiveAndEnabled) yield return null;
        Plates?.Introduce(combatEncounter.LeftTeam.Aliens[characterBattleManager.LeftIndex]);
        foreach (var character in characterLeftIntro) character.Object.SetActive(false);
        characterBattleManager.StartActiveCharacter(Side.Left);
        // The selection has already made the chosen alien the active one. This makes it enter, with its tiles and its entrance ability.
        StartRoutine(characterBattleManager.ChangeActiveForSide(Side.Left, characterBattleManager.LeftIndex, queued: false));
        StartRoutine(FollowLeftRadius());
        yield return new WaitSeconds(TransformationTime);
        OpenBoard();
    }

    /// <summary>Closes the board, the buttons for abilities and the alien selection for the rest of the battle.</summary>
    public void FinishOffHUDInteractions()
    {
        selectionPool.DismissAll();
        StartRoutine(CloseBoard());
        battleHud.RequestBattleHUDPieceLens(new()
        {
            hideAlienSwitchDoor = true,
            hideAbilityDoor01 = true,
            hideAbilityDoor02 = true,
            hideAbilityDoor03 = true,
            hideEnemyAbilityQueue = true,
            disableAlienSwitchDoor = true,
            disableAbilityDoor01 = true,
            disableAbilityDoor02 = true,
            disableAbilityDoor03 = true,
        });
    }

    /// <summary>Until the returned lens finishes, the player's hero is shown as the loser, whatever the outcome.</summary>
    public Lens RequestOverrideVellWinAnimation() => overrideVellWinAnimation.CreateLens();

    protected override void Initialized()
    {
        tileDoorClosed = battleHud.RequestTileDoor();
        hideInitialCombatHUD = battleHud.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors);
    }

    /// <summary>Waits until the last blow has faded away, because its sound would drown that of the shutter.</summary>
    IEnumerator CloseBoard()
    {
        yield return new WaitRealSeconds(ShutterDelay);
        battleHud.RequestTileDoor();
    }

    void AddIntroCharacter(VellCharacterResource resource, Vector3 position)
    {
        var character = characterIntroFactory.Create(resource.CharacterArtAsset);
        characterLeftIntro.Add(character);
        character.Transform.SetParent(characterContainer.Transform);
        character.Transform.LocalPosition = position;
        character.Object.SetActive(false);
    }

    IEnumerator IntroDialogue()
    {
        using var theme = Speaker is { } speaker ? matchSoundManager.PlayTheme(speaker) : null;
        yield return dialogues.PlayDialogues(combatEncounter.DialogInformation.StartCombatDialogueIds, allowEnvironmentBg: true);
    }

    IEnumerator IntroInLeftCharacter()
    {
        (PlayerTarget.Transform, PlayerTarget.Weight, PlayerTarget.Radius) = (Hero.Transform, 1, HeroRadius);
        combatCameraManager.TriggerEffect();
        SetScreenX(.49f);
        yield return new WaitSeconds(EffectDelay);
        introEffects.StartLeftIntro();
        foreach (var character in characterLeftIntro)
        {
            character.Object.SetActive(true);
            yield return character.PlayIntro();
        }
    }

    IEnumerator IntroInRightCharacter()
    {
        if (combatEncounter.LeftTeam.HighestLevel < combatEncounter.RightTeam.HighestLevel) matchSoundManager.PlayBossEnemyIntro();
        else matchSoundManager.PlayNormalEnemyIntro();
        combatCameraManager.TriggerEffect();
        PlayerTarget.Weight = 0;
        (EnemyTarget.Transform, EnemyTarget.Weight, EnemyTarget.Radius) = (characterRight.Transform, 1, characterRight.CameraRadius);
        SetScreenX(.51f);
        yield return new WaitSeconds(EffectDelay);
        introEffects.StartRightIntro();
        characterBattleManager.StartActiveCharacter(Side.Right);
        StartRoutine(FollowRightRadius());
        yield return characterRight.PlayIntro();
    }

    IEnumerator IntroCameraExpand()
    {
        yield return WaitForEndOfFrame.Instance;
        (PlayerTarget.Transform, PlayerTarget.Weight, PlayerTarget.Radius) = (Hero.Transform, 1, HeroRadiusWithEnemy);
        (EnemyTarget.Transform, EnemyTarget.Weight, EnemyTarget.Radius) = (characterRight.Transform, 1, characterRight.CameraRadius);
    }

    void OpenBoard()
    {
        LensUtilities.FlushLens(ref hideInitialCombatHUD);
        LensUtilities.FlushLens(ref tileDoorClosed);
        LensUtilities.FlushLens(ref boardLockLens);
        if (combatEncounter.LeftTeam.Aliens.Count <= 1)
            battleHud.RequestBattleHUDPieceLens(new() { hideAlienSwitchDoor = true, disableAlienSwitchDoor = true });
    }

    /// <summary>Sets where the camera shows its targets, as a share of the screen's width.</summary>
    void SetScreenX(float screenX)
    {
        if (IntroFraming is { } framing) framing.ScreenX = screenX;
    }
}
