using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>
/// Plays the enemy's side, which has no board. An authored pattern says step by step which kind of ability to pick; the AI charges it for some
/// time and then uses it. It also swaps aliens and changes its behaviour as the fight develops.
/// </summary>
public sealed partial class VellBasicAI : VantrelInitializableBehaviour
{
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly VellCharacterBattleManager _characterBattleManager = null!;
    [Inject] readonly VellGameSettings gameSettings = null!;
    [Inject] readonly VellCombatSystem _combatSystem = null!;
    [Inject] readonly IEncounterInstance _instance = null!;

    readonly List<VellBasicAIAbilityItem> _abilityItems = [];
    IReadOnlyList<IAIProfile> _aiProfiles = [];
    MatchProfileInfo? _currentProfileInfo;

    /// <summary>The seconds left until the next step of the pattern.</summary>
    float timeBetweenPatternSpawns;
    int patternIndex;
    bool _isActive;

    /// <summary>Whether the pattern has ended and doesn't repeat.</summary>
    bool _stalled;

    public event Action<VellBasicAIAbilityItem> onAbilityItemAdded = _ => { };

    /// <summary>The abilities that are being charged, the oldest first.</summary>
    public IReadOnlyList<VellBasicAIAbilityItem> AbilityItems => _abilityItems;

    public void SetActive(bool active) => _isActive = active;

    protected override void Initialized()
    {
        var leader = _instance.RightTeam.Characters.FirstOrDefault();
        // There may be more profiles than aliens; the extra ones are ignored.
        _aiProfiles = leader?.AIProfiles is { Length: > 0 } profiles ? [.. profiles.Take(_instance.RightTeam.Aliens.Count)] : [gameSettings.DefaultAiProfile];
        if (leader?.SwapLogic is { } swapLogic) SetupSwaps(swapLogic);
        _currentProfileInfo = _aiProfiles[0].DefaultProfile;
        timeBetweenPatternSpawns = _currentProfileInfo?.DelayBefore ?? 0;
    }

    protected override void Frame()
    {
        float deltaTime = World.Time.Delta;
        UpdateSwaps(deltaTime);
        UpdateItems(CanAct() ? Act(deltaTime) : 0);
    }

    bool CanAct() =>
        _isActive && abilityManager.CurrentRightAbilities.Count > 0 && !_combatSystem.EnemyCharacterBattleController.Silence.Current;

    /// <summary>Takes the next step of the pattern if it is due. Returns how many seconds to add to the charge of the abilities.</summary>
    float Act(float deltaTime)
    {
        timeBetweenPatternSpawns -= deltaTime;
        if (timeBetweenPatternSpawns < 0)
        {
            UpdateProfile();
            if (!_stalled) TakePatternStep();
        }
        return deltaTime + deltaTime * _combatSystem.EnemyCharacterBattleController.PassiveEnergyModification.Current;
    }

    void TakePatternStep()
    {
        if (_currentProfileInfo?.CharacterAbilityScriptable.AbilityPattern is not { Count: > 0 } pattern) return;
        var preference = pattern[patternIndex];
        if (FindNextAbility(preference) is >= 0 and var abilityIndex)
        {
            AddIncomingAbility(abilityIndex);
            timeBetweenPatternSpawns = preference.DelayAfter;
        }
        if (++patternIndex < pattern.Count) return;
        if (_currentProfileInfo.Repeats) patternIndex = 0;
        else _stalled = true;
    }

    void AddIncomingAbility(int abilityIndex)
    {
        var item = new VellBasicAIAbilityItem(abilityIndex, startingPercent: 0, abilityManager.CurrentRightAbilities[abilityIndex].EnemyAbilityChargeSpeed);
        _abilityItems.Add(item);
        onAbilityItemAdded(item);
    }

    void UpdateItems(float addTime)
    {
        for (int i = _abilityItems.Count - 1; i >= 0; i--)
        {
            var item = _abilityItems[i];
            item.UpdateTimeElapsed(addTime);
            // Not "< 1": the charge is NaN as long as no time has passed for an ability that needs none.
            if (!(item.CurrentPercent >= 1)) continue;
            abilityManager.ActivateAbility(Side.Right, item.AbilityIndex);
            item.Resolve();
            _abilityItems.RemoveAt(i);
        }
    }

    int FindNextAbility(AbilityTagPreference preference)
    {
        int preferredAbility = ChooseAbility(preference.AbilityTags);
        return preferredAbility >= 0 ? preferredAbility : ChooseAbility(preference.FallbackTags);
    }

    /// <summary>Returns the index of the ability that matches the most tags (the first of equals), or -1 if none matches any.</summary>
    int ChooseAbility(IReadOnlyList<AbilityTag> preferredTags)
    {
        if (preferredTags.Contains(AbilityTag.None)) return -1;
        if (preferredTags.Contains(AbilityTag.Any)) return 0;
        var abilities = abilityManager.CurrentRightAbilities;
        int best = -1, mostMatches = 0;
        for (int i = 0; i < abilities.Count; i++)
        {
            int matches = CountMatches(abilities[i].AbilityTags, preferredTags);
            if (matches > mostMatches) (best, mostMatches) = (i, matches);
        }
        return best;
    }

    static int CountMatches(List<AbilityTag> tags, IReadOnlyList<AbilityTag> preferredTags)
    {
        int matches = 0;
        for (int i = 0; i < preferredTags.Count; i++)
            foreach (var tag in tags)
                if (tag == preferredTags[i]) matches++;
        return matches;
    }
}
