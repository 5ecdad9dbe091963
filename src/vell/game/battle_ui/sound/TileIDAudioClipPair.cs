using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.BattleUi;

/// <summary>The sound that is played when tiles of a kind are matched.</summary>
public sealed class TileIDAudioClipPair
{
    [Authored] public TileID? tileID;
    [Authored] public AudioClip? audioClip;
    [Authored] public float vol = 1;
}
