using System.Collections;
using Vell.Game.BattleUi;
using Vell.Game.Board;

namespace Vell.Game.Battle;

/// <summary>
/// Holds the fighters of both sides, of which one each is active, and swaps them. The player's new alien appears where the old one stood and
/// brings its own tiles to the board; the enemy's new alien runs in while the old one runs off.
/// </summary>
public sealed class VellCharacterBattleManager : VantrelInitializableBehaviour
{
    /// <summary>For how many seconds a swap waits at most because its own side is being hit.</summary>
    const float LongestReel = 1.5f;

    /// <summary>For how many seconds an alien counts as entering.</summary>
    const float EntranceDuration = .8f;

    [Inject] readonly VellCharacterBattleController.Factory characterFactory = null!;
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly IGridAction gridManipulation = null!;
    [Inject] readonly EffectPool effects = null!;
    [InjectOptional] readonly VellCameraTargetGroup? targetGroup;
    [Inject] readonly TileManager tileManager = null!;
    [Inject] readonly MatchSoundManager _matchSoundManager = null!;

    /// <summary>The effects for swapping the player's alien, one for each of the human figures that transform into aliens.</summary>
    [Authored] internal SceneObject[] effectSwapTemplate = [];

    readonly List<VellCharacterBattleController> leftCharacters = [], rightCharacters = [];
    readonly List<VellCharacterInfo> leftInfos = [], rightInfos = [];

    bool rightActive;
    float lastEntranceTime = float.NegativeInfinity;

    public delegate void CharacterSwitch(Side side, int switchToIndex);

    /// <summary>Raised when an alien is chosen or enters. <see cref="StartActiveCharacter"/> reports index 0, even if another alien was chosen.</summary>
    public event CharacterSwitch OnCharacterSwitch = (_, _) => { };

    public int LeftIndex { get; set; }
    public int RightIndex { get; private set; }

    /// <summary>Whether the player's first alien has entered.</summary>
    public bool LeftActive { get; set; }

    /// <summary>Whether an alien has just taken the place of another: its entrance effect is still visible, or it is running in.</summary>
    public bool IsAnyoneEntering => World.Time.Now - lastEntranceTime < EntranceDuration;

    /// <summary>Creates a fighter, which the caller has to place.</summary>
    public VellCharacterBattleController AddCharacter(AlienInstanceRecipe recipe, Side side)
    {
        var (characters, infos) = (CharactersOf(side), InfosOf(side));
        var fighter = characterFactory.Create(recipe);
        characters.Add(fighter);
        infos.Add(new(recipe.Representation.LocalizedName, (int)recipe.Representation.AlienBase.IntroCharacter));
        return fighter;
    }

    /// <summary>Returns null if the side has no fighter at its current index.</summary>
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
        // Without this, the fighter would be seen at home for one frame before it drops in.
        fighter.Initialize();
        NotifySwitch(side, index: 0);
    }

    public void EndActiveCharacter(Side side)
    {
        SetStarted(side, false);
        GetActiveForSide(side)!.Object.SetActive(false);
    }

    /// <summary>
    /// Swaps the active fighter. A queued swap waits until the current fighter has entered and uses no ability, and until the last blow on either
    /// side has been shown. It is dropped if the fight ends before that. The player's first alien is chosen before any has entered, without a wait.
    /// </summary>
    public IEnumerator ChangeActiveForSide(Side side, int index, bool queued)
    {
        // Several swaps may wait at the same time, so the active fighter is looked up in every frame.
        for (float waitedSeconds = 0; queued && (side == Side.Right || LeftActive) && GetActiveForSide(side) is { } currentFighter
            && (!IsStarted(side) || !currentFighter.IsAbleToSwap || MustWaitForBlow(side, waitedSeconds));)
        {
            waitedSeconds = currentFighter.IsAbleToSwap ? waitedSeconds + World.Time.Delta : 0;
            yield return null;
        }
        if (queued && combatSystem.CombatPhaseManager.CheckCombatEndConditions()) yield break;
        // The alien is active already, perhaps through another swap: it would run off and in at the same time, or enter twice.
        if ((queued || side == Side.Right) && IsStarted(side) && index == IndexOf(side)) yield break;

        var oldFighter = GetActiveForSide(side);
        if (side == Side.Left) oldFighter?.Object.SetActive(false);
        if (side == Side.Left) LeftIndex = index;
        else RightIndex = index;
        // Another swap may have set the abilities of another alien while this one was waiting.
        abilityManager.SetupAbilitiesForSide(side, index);
        if (IsStarted(side)) Enter(side, GetActiveForSide(side)!, oldFighter!);
        NotifySwitch(side, index);
    }

    /// <param name="waitedSeconds">How many seconds the swap has waited for blows alone. This is limited, so that a fighter under constant attack can be swapped.</param>
    bool MustWaitForBlow(Side side, float waitedSeconds) => GetActiveForSide(side)!.IsReeling && waitedSeconds < LongestReel
        || GetActiveForSide(side.Opposite()) is { IsReeling: true } && waitedSeconds < VellCharacterBattleController.ReelTime;

    void NotifySwitch(Side side, int index) =>
        World.Notify(OnCharacterSwitch, (side, index), static (listener, change) => listener(change.side, change.index));

    void Enter(Side side, VellCharacterBattleController fighter, VellCharacterBattleController oldFighter)
    {
        fighter.Object.SetActive(true);
        lastEntranceTime = World.Time.Now;
        // Stores the current position as the fighter's home. Must also come before the entrance ability, whose animation the intro pose would
        // otherwise replace.
        fighter.Initialize();
        if (side == Side.Left)
        {
            fighter.StartRoutine(fighter.TakePlaceOf(oldFighter));
            BringTiles(fighter.Representation.AlienBase.AlienTiles);
        }
        _matchSoundManager.PlayTransform();
        abilityManager.ActivateOnTransformAbility(side);
        if (side == Side.Left) ShowSwap(fighter);
        else
        {
            StartRoutine(fighter.SwapIn());
            StartRoutine(oldFighter.SwapOut());
        }
        if (targetGroup == null) return;
        var target = targetGroup.TargetGroup.Targets[side == Side.Left ? 0 : 1];
        (target.Transform, target.Weight, target.Radius) = (fighter.Transform, 1, fighter.CameraRadius);
    }

    /// <summary>Brings the alien's tiles to the board. Tiles of the old alien's type are replaced by those of the new alien's type.</summary>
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

    void SetStarted(Side side, bool isStarted)
    {
        if (side == Side.Left) LeftActive = isStarted;
        else rightActive = isStarted;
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
