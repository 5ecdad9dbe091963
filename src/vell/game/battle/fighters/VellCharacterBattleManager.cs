using System.Collections;
using Vell.Game.BattleUi;
using Vell.Game.Board;

namespace Vell.Game.Battle;

/// <summary>
/// Keeps the fighters of both sides, of which one each is active, and changes them: the player's new alien stands where the old one stood
/// and brings its tiles to the board; the enemy's runs in while the old one runs off.
/// </summary>
public sealed class VellCharacterBattleManager : VantrelInitializableBehaviour
{
    const float LongestReel = 1.5f, EntranceTime = .8f;

    [Inject] readonly VellCharacterBattleController.Factory characterFactory = null!;
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly IGridAction gridManipulation = null!;
    [Inject] readonly EffectPool effects = null!;
    [InjectOptional] readonly VellCameraTargetGroup? targetGroup;
    [Inject] readonly TileManager tileManager = null!;
    [Inject] readonly MatchSoundManager _matchSoundManager = null!;

    /// <summary>What is seen when the player's alien changes, for each of the figures that introduce aliens.</summary>
    [Authored] internal SceneObject[] effectSwapTemplate = [];

    readonly List<VellCharacterBattleController> leftCharacters = [], rightCharacters = [];
    readonly List<VellCharacterInfo> leftInfos = [], rightInfos = [];

    bool rightActive;
    float lastEntrance = float.NegativeInfinity;

    public delegate void CharacterSwitch(Side side, int switchToIndex);

    public event CharacterSwitch OnCharacterSwitch = (_, _) => { };

    public int LeftIndex { get; set; }
    public int RightIndex { get; private set; }

    /// <summary>Whether the player's first alien has entered.</summary>
    public bool LeftActive { get; set; }

    /// <summary>An alien has just taken the place of another: it still shines, or runs in.</summary>
    public bool IsAnyoneEntering => World.Time.Now - lastEntrance < EntranceTime;

    /// <summary>The caller puts the new fighter into its place.</summary>
    public VellCharacterBattleController AddCharacter(AlienInstanceRecipe recipe, Side side)
    {
        var (characters, infos) = (CharactersOf(side), InfosOf(side));
        var fighter = characterFactory.Create(recipe);
        characters.Add(fighter);
        infos.Add(new(recipe.Representation.LocalizedName, (int)recipe.Representation.AlienBase.IntroCharacter));
        return fighter;
    }

    /// <summary>Null while the side has no fighter at its index.</summary>
    public VellCharacterBattleController? GetActiveForSide(Side side)
    {
        var characters = CharactersOf(side);
        int index = IndexOf(side);
        return index < characters.Count ? characters[index] : null;
    }

    public VellCharacterInfo GetCharacterInfoForIndex(Side side, int index) => InfosOf(side)[index];

    public void StartActiveCharacter(Side side)
    {
        SetStarted(side, true);
        var fighter = GetActiveForSide(side)!;
        fighter.Object.SetActive(true);
        // Or it would be seen at home for a frame before it drops in.
        fighter.Initialize();
        TellSwitch(side, 0);
    }

    public void EndActiveCharacter(Side side)
    {
        SetStarted(side, false);
        GetActiveForSide(side)!.Object.SetActive(false);
    }

    /// <summary>
    /// A queued change waits until the current fighter has entered and is free, and until a final blow on either side has been shown. It is
    /// dropped if the battle ends first. The player's first alien is chosen before any has entered, so that change doesn't wait.
    /// </summary>
    public IEnumerator ChangeActiveForSide(Side side, int index, bool queued)
    {
        // Several changes may wait at once, so each asks anew who is active.
        for (float free = 0; queued && (side == Side.Right || LeftActive) && GetActiveForSide(side) is { } present
            && (!IsStarted(side) || !present.IsAbleToSwap || MustWaitForBlow(side, free));)
        {
            free = present.IsAbleToSwap ? free + World.Time.Delta : 0;
            yield return null;
        }
        if (queued && combatSystem.CombatPhaseManager.CheckCombatEndConditions()) yield break;
        // Nobody runs off and on at the same time, or enters once more who has come meanwhile.
        if ((queued || side == Side.Right) && IsStarted(side) && index == IndexOf(side)) yield break;

        var old = GetActiveForSide(side);
        if (side == Side.Left) old?.Object.SetActive(false);
        if (side == Side.Left) LeftIndex = index;
        else RightIndex = index;
        // While this one waited, another may have come, with abilities of its own.
        abilityManager.SetupAbilitiesForSide(side, index);
        if (IsStarted(side)) Enter(side, GetActiveForSide(side)!, old!);
        TellSwitch(side, index);
    }

    /// <param name="waited">Seconds for which only that has been in the way: who is hit again and again gets away some time.</param>
    bool MustWaitForBlow(Side side, float waited) => GetActiveForSide(side)!.IsReeling && waited < LongestReel
        || GetActiveForSide(side.Opposite()) is { IsReeling: true } && waited < VellCharacterBattleController.ReelTime;

    void TellSwitch(Side side, int index) =>
        World.Notify(OnCharacterSwitch, (side, index), static (listener, change) => listener(change.side, change.index));

    void Enter(Side side, VellCharacterBattleController fighter, VellCharacterBattleController old)
    {
        fighter.Object.SetActive(true);
        lastEntrance = World.Time.Now;
        // Where it stands now is its home. And before its first ability, or the pose of its entrance would cut that short.
        fighter.Initialize();
        if (side == Side.Left)
        {
            fighter.StartRoutine(fighter.TakePlaceOf(old));
            BringTiles(fighter.Representation.AlienBase.AlienTiles);
        }
        _matchSoundManager.PlayTransform();
        abilityManager.ActivateOnTransformAbility(side);
        if (side == Side.Left) ShowSwap(fighter);
        else
        {
            StartRoutine(fighter.SwapIn());
            StartRoutine(old.SwapOut());
        }
        if (targetGroup == null) return;
        var target = targetGroup.TargetGroup.Targets[side == Side.Left ? 0 : 1];
        (target.Transform, target.Weight, target.Radius) = (fighter.Transform, 1, fighter.CameraRadius);
    }

    /// <summary>The board gets the alien's tiles; those of the old alien's type become those of the new one.</summary>
    void BringTiles(IReadOnlyList<VellTileData> tiles)
    {
        VellTileData? typeTile = null;
        tileManager.ClearSystemTiles();
        foreach (var tile in tiles)
        {
            tileManager.AddSystemTile(tile);
            if (tile.HasTag(TileTags.alienType)) typeTile = tile;
        }
        if (typeTile != null) gridManipulation.ReplaceTilesWithTag(typeTile, TileTags.alienType);
        else gridManipulation.RemoveAllTilesWithTag(TileTags.alienType);
    }

    void ShowSwap(VellCharacterBattleController fighter) =>
        effects.Show(effectSwapTemplate[GetCharacterInfoForIndex(Side.Left, LeftIndex).IntroIndex], fighter.Transform.Position);

    /// <summary>Whether the side's first alien has entered.</summary>
    internal bool IsStarted(Side side) => side == Side.Left ? LeftActive : rightActive;

    void SetStarted(Side side, bool started)
    {
        if (side == Side.Left) LeftActive = started;
        else rightActive = started;
    }

    internal int IndexOf(Side side) => side == Side.Left ? LeftIndex : RightIndex;
    List<VellCharacterBattleController> CharactersOf(Side side) => Choose(side, leftCharacters, rightCharacters);
    List<VellCharacterInfo> InfosOf(Side side) => Choose(side, leftInfos, rightInfos);

    static T Choose<T>(Side side, T left, T right) => side switch
    {
        Side.Left => left,
        Side.Right => right,
        _ => throw new ArgumentOutOfRangeException(nameof(side), side, null),
    };
}
