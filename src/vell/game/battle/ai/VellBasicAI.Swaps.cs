namespace Vell.Game.Battle;

// When the computer changes its alien, and how it fights then. Each alien has a profile of its own. Those without have the first one, and come
// in only by the state of the fight: by time and by health, only those with one take turns.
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

    void UpdateSwaps(float passed)
    {
        if (_swapLogic is not { } logic) return;
        if (logic.SwapsByFrequency && _isActive)
        {
            timeBetweenSwaps -= passed;
            if (timeBetweenSwaps < 0 && _aiProfiles.Count > 1)
            {
                timeBetweenSwaps = logic.TimeInSeconds;
                SwitchToProfile((_currentProfile + 1) % _aiProfiles.Count);
            }
        }
        float own = HealthOf(Side.Right), players = HealthOf(Side.Left);
        if (logic.SwapsByHealth && _healthMilestoneIndex < logic.HealthSwapMilestones.Length && own < logic.HealthSwapMilestones[_healthMilestoneIndex])
        {
            SwitchToProfile((_currentProfile + 1) % _aiProfiles.Count);
            _healthMilestoneIndex++;
        }
        if (!logic.SwapByState || own <= 0 || players <= 0) return;
        if (own > players + logic.PaddingPercent && logic.WinningIndex != _currentProfile) SwitchToProfile(logic.WinningIndex);
        if (players > own + logic.PaddingPercent && logic.LosingIndex != _currentProfile) SwitchToProfile(logic.LosingIndex);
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
        // One that still waits would bring an alien that is not wanted any more, and maybe after this one.
        StopRoutine(swapRoutine);
        StartRoutine(ref swapRoutine, _characterBattleManager.ChangeActiveForSide(Side.Right, index, queued: true));
        foreach (var item in _abilityItems) item.Resolve();
        _abilityItems.Clear();
    }

    /// <summary>Chooses the manner that suits the state of the fight; a new one starts from its first step.</summary>
    void UpdateProfile()
    {
        var profile = _aiProfiles[_currentProfile < _aiProfiles.Count ? _currentProfile : 0];
        float own = HealthOf(Side.Right), players = HealthOf(Side.Left);
        var target = profile.DefaultProfile;
        if (own > players && players < HardPressed && profile.WinningProfile != null) target = profile.WinningProfile;
        else if (own < players && own < HardPressed && profile.LosingProfile != null) target = profile.LosingProfile;
        if (target == _currentProfileInfo) return;
        (_currentProfileInfo, patternIndex, _stalled) = (target, 0, false);
    }

    float HealthOf(Side side) => _combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.PercentageValue.Current;
}
