namespace Vell.Game.Battle;

// When the computer swaps its alien, and how each alien fights. Aliens that have no AI profile of their own use the first one. Swaps by time and by
// health go through the aliens with a profile in turn; the others can only enter by the state of the fight.
public sealed partial class VellBasicAI
{
    /// <summary>The AI uses its winning or losing behaviour only while the weaker side has less than this share of its health.</summary>
    const float LowHealth = .5f;

    AiSwapInfo? _swapLogic;

    /// <summary>The seconds left until the next swap by time.</summary>
    float timeBetweenSwaps;
    int _healthMilestoneIndex;
    Routine? swapRoutine;

    /// <summary>The index of the chosen alien, and of its AI profile if it has one.</summary>
    int _currentProfile;

    void SetupSwaps(AiSwapInfo swapLogic)
    {
        _swapLogic = swapLogic;
        timeBetweenSwaps = swapLogic.TimeInSeconds;
    }

    void UpdateSwaps(float deltaTime)
    {
        if (_swapLogic is not { } logic) return;
        if (logic.SwapsByFrequency && _isActive)
        {
            timeBetweenSwaps -= deltaTime;
            if (timeBetweenSwaps < 0 && _aiProfiles.Count > 1)
            {
                timeBetweenSwaps = logic.TimeInSeconds;
                SwitchToProfile((_currentProfile + 1) % _aiProfiles.Count);
            }
        }
        float ownHealth = GetHealthShare(Side.Right), playerHealth = GetHealthShare(Side.Left);
        if (logic.SwapsByHealth && _healthMilestoneIndex < logic.HealthSwapMilestones.Length && ownHealth < logic.HealthSwapMilestones[_healthMilestoneIndex])
        {
            SwitchToProfile((_currentProfile + 1) % _aiProfiles.Count);
            _healthMilestoneIndex++;
        }
        if (!logic.SwapByState || ownHealth <= 0 || playerHealth <= 0) return;
        if (ownHealth > playerHealth + logic.PaddingPercent && logic.WinningIndex != _currentProfile) SwitchToProfile(logic.WinningIndex);
        if (playerHealth > ownHealth + logic.PaddingPercent && logic.LosingIndex != _currentProfile) SwitchToProfile(logic.LosingIndex);
    }

    void SwitchToProfile(int profile)
    {
        _currentProfile = profile;
        SwapCharacter(profile);
        UpdateProfile();
    }

    void SwapCharacter(int index)
    {
        abilityManager.SetupAbilitiesForSide(Side.Right, index);
        // A swap that is still waiting would bring in an alien that isn't wanted any more, maybe even after this one.
        StopRoutine(swapRoutine);
        StartRoutine(ref swapRoutine, _characterBattleManager.ChangeActiveForSide(Side.Right, index, queued: true));
        // Drops the abilities that the previous alien was charging.
        foreach (var item in _abilityItems) item.Resolve();
        _abilityItems.Clear();
    }

    /// <summary>Chooses the behaviour that suits the state of the fight. A new behaviour starts at the first step of its pattern.</summary>
    void UpdateProfile()
    {
        var profile = _aiProfiles[_currentProfile < _aiProfiles.Count ? _currentProfile : 0];
        float ownHealth = GetHealthShare(Side.Right), playerHealth = GetHealthShare(Side.Left);
        var suitableProfile = profile.DefaultProfile;
        if (ownHealth > playerHealth && playerHealth < LowHealth && profile.WinningProfile != null) suitableProfile = profile.WinningProfile;
        else if (ownHealth < playerHealth && ownHealth < LowHealth && profile.LosingProfile != null) suitableProfile = profile.LosingProfile;
        if (suitableProfile == _currentProfileInfo) return;
        (_currentProfileInfo, patternIndex, _stalled) = (suitableProfile, 0, false);
    }

    float GetHealthShare(Side side) => _combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.PercentageValue.Current;
}
