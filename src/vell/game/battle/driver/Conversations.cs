/*
 * Starts the dialogues that have a non-empty id, then waits frame by frame until each has
 * finished, holding a quieter audio snapshot meanwhile.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Dialogue;
using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>What is said before and after a fight, over quieter music.</summary>
public sealed class Conversations(World world, VellDialogService dialogService, AudioManager audioManager)
{
    /// <summary>Somebody speaks.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Ends when all of them are through.</summary>
    public IEnumerator PlayDialogues(IReadOnlyList<string>? dialogIds, bool allowEnvironmentBg)
    {
        var spoken = new List<IPromise>();
        foreach (string id in dialogIds ?? [])
            if (id.Length > 0) spoken.Add(dialogService.StartDialog(id, allowEnvironmentBg).HasFinished);
        // Leaves before the music and IsPlaying change, so a null list or one with only empty ids
        // has no effect.
        if (spoken.Count == 0) yield break;
        using var quiet = audioManager.CreateSnapshotLens(1, world.Resources.Load<AudioMixerSnapshot>(AudioPlayer.audioMixerLocation + "/Dialogue"));
        IsPlaying = true;
        // Dialogues that have already finished are passed without waiting a frame.
        foreach (var line in spoken)
            while (line.IsPending()) yield return null;
        IsPlaying = false;
    }
}
