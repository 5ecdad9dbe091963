/*
 * Plays the chosen audio group as a gameplay clip at each event, and does nothing if no sound
 * manager was injected.
 */
using Vell.Game.BattleUi;
using Vell.Game.Services;

namespace Vell.Arena;

public sealed class OnActionPlaySoundID : Component, IActionResponder
{
    // Null in headless fights, which are silent.
    [InjectOptional] readonly MatchSoundManager? _matchSoundManager;

    [Authored] public AudioGroupID _audioGroupID = null!;

    public void DispatchEvent(IVantrelWrapper? extras) =>
        _matchSoundManager?.PlayFromClipGroupID(_audioGroupID, CVXAudioClipType.Gameplay);
}
