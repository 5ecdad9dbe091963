using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Dialogue;
using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>Plays the dialogues before and after a fight, with the music turned down.</summary>
public sealed class BattleDialogues(World world, VellDialogService dialogService, AudioManager audioManager)
{
    /// <summary>Whether a dialogue is being shown.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Plays all the dialogues. The coroutine ends when the last one has finished.</summary>
    /// <param name="allowEnvironmentBg">Whether a dialogue may show a place behind its speakers.</param>
    public IEnumerator PlayDialogues(IReadOnlyList<string>? dialogIds, bool allowEnvironmentBg)
    {
        var dialogues = new List<IPromise>();
        foreach (string id in dialogIds ?? [])
            if (id.Length > 0) dialogues.Add(dialogService.StartDialog(id, allowEnvironmentBg).HasFinished);
        if (dialogues.Count == 0) yield break;
        var quietMusic = world.Resources.Load<AudioMixerSnapshot>(AudioPlayer.audioMixerLocation + "/Dialogue");
        using var snapshotLens = audioManager.CreateSnapshotLens(priority: 1, quietMusic);
        IsPlaying = true;
        foreach (var dialogue in dialogues)
            while (dialogue.IsPending()) yield return null;
        IsPlaying = false;
    }
}
