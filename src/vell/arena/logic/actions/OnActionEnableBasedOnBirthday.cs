/*
 * Decides anew at each event whether the object is shown, from the player's age gate profile.
 */
using Vell.Game.Profile;

namespace Vell.Arena;

/// <summary>Shows an object on milestone birthdays, and hides it on all other days.</summary>
public sealed class OnActionEnableBasedOnBirthday : Component, IActionResponder
{
    [Inject] readonly AgeGateProfileInterface _ageGateProfileInterface = null!;
    [Inject] readonly GameConstantsScriptable _gameConstants = null!;

    [Authored] public SceneObject enableOnMilestoneBirthday = null!;

    /// <summary>
    /// The age is looked up only once the age gate has been answered; until then the object is
    /// hidden.
    /// </summary>
    public void DispatchEvent(IVantrelWrapper? extras) => enableOnMilestoneBirthday.SetActive(
        _ageGateProfileInterface.UserHasAnsweredAgeGate
        && _gameConstants.MilestoneBirthdays.Contains(_ageGateProfileInterface.AgeInYears)
        && _ageGateProfileInterface.IsBirthdayToday);
}
