using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>
/// Plays the enemy's side. It has no board: step by step it picks the ability that an authored pattern asks for, charges it for a while and
/// uses it. It also changes its alien and its manner as the fight turns.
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
    float timeBetweenPatternSpawns;
    int patternIndex;
    bool _isActive, _stalled;

    public event Action<VellBasicAIAbilityItem> onAbilityItemAdded = _ => { };

    /// <summary>What it charges, the oldest first.</summary>
    public IReadOnlyList<VellBasicAIAbilityItem> AbilityItems => _abilityItems;

    public void SetActive(bool active) => _isActive = active;

    protected override void Initialized()
    {
        var leader = _instance.RightTeam.Characters.FirstOrDefault();
        // Those beyond the last alien are nobody's.
        _aiProfiles = leader?.AIProfiles is { Length: > 0 } profiles ? [.. profiles.Take(_instance.RightTeam.Aliens.Count)] : [gameSettings.DefaultAiProfile];
        if (leader?.SwapLogic is { } swapLogic) SetupSwaps(swapLogic);
        _currentProfileInfo = _aiProfiles[0].DefaultProfile;
        timeBetweenPatternSpawns = _currentProfileInfo?.DelayBefore ?? 0;
    }

    protected override void Frame()
    {
        float passed = World.Time.Delta;
        UpdateSwaps(passed);
        UpdateItems(CanAct() ? Act(passed) : 0);
    }

    bool CanAct() =>
        _isActive && abilityManager.CurrentRightAbilities.Count > 0 && !_combatSystem.EnemyCharacterBattleController.Silence.Current;

    /// <summary>Answers how much time counts for what it charges.</summary>
    float Act(float passed)
    {
        timeBetweenPatternSpawns -= passed;
        if (timeBetweenPatternSpawns < 0)
        {
            UpdateProfile();
            if (!_stalled) TakePatternStep();
        }
        return passed + passed * _combatSystem.EnemyCharacterBattleController.PassiveEnergyModification.Current;
    }

    void TakePatternStep()
    {
        if (_currentProfileInfo?.CharacterAbilityScriptable.AbilityPattern is not { Count: > 0 } pattern) return;
        var preference = pattern[patternIndex];
        if (FindNextAbility(preference) is >= 0 and var ability)
        {
            AddIncomingAbility(ability);
            timeBetweenPatternSpawns = preference.DelayAfter;
        }
        if (++patternIndex < pattern.Count) return;
        if (_currentProfileInfo.Repeats) patternIndex = 0;
        else _stalled = true;
    }

    void AddIncomingAbility(int abilityIndex)
    {
        var item = new VellBasicAIAbilityItem(abilityIndex, 0, abilityManager.CurrentRightAbilities[abilityIndex].EnemyAbilityChargeSpeed);
        _abilityItems.Add(item);
        onAbilityItemAdded(item);
    }

    void UpdateItems(float addTime)
    {
        for (int i = _abilityItems.Count - 1; i >= 0; i--)
        {
            var item = _abilityItems[i];
            item.UpdateTimeElapsed(addTime);
            if (!(item.CurrentPercent >= 1)) continue;
            abilityManager.ActivateAbility(Side.Right, item.AbilityIndex);
            item.Resolve();
            _abilityItems.RemoveAt(i);
        }
    }

    int FindNextAbility(AbilityTagPreference preference)
    {
        int preferred = ChooseAbility(preference.AbilityTags);
        return preferred >= 0 ? preferred : ChooseAbility(preference.FallbackTags);
    }

    /// <summary>The first of those that match the most tags; -1: none matches any.</summary>
    int ChooseAbility(IReadOnlyList<AbilityTag> wanted)
    {
        if (wanted.Contains(AbilityTag.None)) return -1;
        if (wanted.Contains(AbilityTag.Any)) return 0;
        var abilities = abilityManager.CurrentRightAbilities;
        int best = -1, mostMatches = 0;
        for (int i = 0; i < abilities.Count; i++)
        {
            int matches = CountMatches(abilities[i].AbilityTags, wanted);
            if (matches > mostMatches) (best, mostMatches) = (i, matches);
        }
        return best;
    }

    static int CountMatches(List<AbilityTag> tags, IReadOnlyList<AbilityTag> wanted)
    {
        int matches = 0;
        for (int i = 0; i < wanted.Count; i++)
            foreach (var tag in tags)
                if (tag == wanted[i]) matches++;
        return matches;
    }
}
