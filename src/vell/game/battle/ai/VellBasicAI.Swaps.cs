namespace Vell.Game.Battle;

// When the computer swaps its alien, and how each alien fights. Aliens that have no AI profile of their own use the first one. Swaps by time and by
// health go through the aliens with a profile in turn; the others can only enter by the state of the fight.
public sealed partial class VellBasicAI
{
    /// <summary>A side below this share of its health counts as hard pressed.</summary>
    const float HardPressed = .5f;

    AiSwapInfo? _swapLogic;
    float timeBetweenSwaps;
    int _healthMilestoneIndex;
    Routine? swapRoutine;

    /// <summary>Also the index of the alien.</summary>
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
        float ownHealth = HealthOf(Side.Right), playerHealth = HealthOf(Side.Left);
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
        foreach (var item in _abilityItems) item.Resolve();
        _abilityItems.Clear();
    }

    /// <summary>Chooses the behaviour that suits the state of the fight. A new behaviour starts at the first step of its pattern.</summary>
    void UpdateProfile()
    {
        var profile = _aiProfiles[_currentProfile < _aiProfiles.Count ? _currentProfile : 0];
        float ownHealth = HealthOf(Side.Right), playerHealth = HealthOf(Side.Left);
        var target = profile.DefaultProfile;
        if (ownHealth > playerHealth && playerHealth < HardPressed && profile.WinningProfile != null) target = profile.WinningProfile;
        else if (ownHealth < playerHealth && ownHealth < HardPressed && profile.LosingProfile != null) target = profile.LosingProfile;
        if (target == _currentProfileInfo) return;
        (_currentProfileInfo, patternIndex, _stalled) = (target, 0, false);
    }

    float HealthOf(Side side) => _combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.PercentageValue.Current;
}
