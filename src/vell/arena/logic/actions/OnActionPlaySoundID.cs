using Vell.Game.BattleUi;
using Vell.Game.Services;

namespace Vell.Arena;

public sealed class OnActionPlaySoundID : Component, IActionResponder
{
    // Fights that nobody watches are silent.
    [InjectOptional] readonly MatchSoundManager? _matchSoundManager;

    [Authored] public AudioGroupID _audioGroupID = null!;

    public void DispatchEvent(IVantrelWrapper? provider) =>
        _matchSoundManager?.PlayFromClipGroupID(_audioGroupID, CVXAudioClipType.Gameplay);
}
