using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>Queues whole conversations. If the lines belong to different queues, each group of lines waits until the previous one has finished.</summary>
public static class LocalizedDialogLineExtensions
{
    /// <param name="afterPromise">The conversation begins once this has settled. Null to begin at once.</param>
    public static IPendingDialog Enqueue(this IEnumerable<LocalizedDialogLine>? lines, IPromise? afterPromise = null)
    {
        var pendingGroups = new List<IPendingDialog>();
        if (lines == null) return new PendingDialogCollection(pendingGroups);
        var group = new List<LocalizedDialogLine>();
        foreach (var line in lines)
        {
            if (group.Count > 0 && group[^1].InQueue != null && group[^1].InQueue != line.InQueue) EnqueueGroup();
            group.Add(line);
        }
        EnqueueGroup();
        return new PendingDialogCollection(pendingGroups);

        void EnqueueGroup()
        {
            var pendingGroup = new PendingDialog([.. group], afterPromise);
            pendingGroups.Add(pendingGroup);
            afterPromise = pendingGroup.HasFinished;
            group.Clear();
        }
    }

    /// <summary>Consecutive lines for the same queue.</summary>
    public sealed class PendingDialog : IPendingDialog
    {
        readonly List<LocalizedDialogLine> lines;
        readonly Deferred started = new(), finished = new();

        /// <summary>Null until the lines are queued.</summary>
        PendingDialogCollection? pendingDialog;

        /// <summary>Data about the skip for the parts of the dialogue box. Null for none.</summary>
        IVantrelWrapper? skipPayload;
        bool isFinishRequested;

        public PendingDialog(List<LocalizedDialogLine> lines, IPromise? startAfter = null)
        {
            this.lines = lines;
            if (startAfter == null) Begin();
            else startAfter.Always(Begin);
        }

        public IPromise HasStarted => started;
        public IPromise HasFinished => finished;

        public void RequestFinish(IVantrelWrapper? skipPayload = null)
        {
            (isFinishRequested, this.skipPayload) = (true, skipPayload);
            pendingDialog?.RequestFinish(skipPayload);
        }

        void Begin()
        {
            // Skips lines that were cancelled before they were queued: an idle queue would show the first one at once.
            pendingDialog = new(isFinishRequested ? [] : [.. lines.Select(line => line.Enqueue())]);
            pendingDialog.HasStarted.Always(() => started.Resolve());
            pendingDialog.HasFinished.Always(() => finished.Resolve());
            // The finish may also have been requested while the lines were being queued.
            if (isFinishRequested) pendingDialog.RequestFinish(skipPayload);
        }
    }

    /// <summary>Several pending dialogues as one, which starts with the first of them and finishes with the last.</summary>
    public sealed class PendingDialogCollection(IReadOnlyList<IPendingDialog> wrappedDialogs) : IPendingDialog
    {
        static readonly IPromise ResolvedPromise = new Deferred().Resolve();

        readonly IPendingDialog[] wrappedDialogs = [.. wrappedDialogs];

        public IPromise HasStarted => wrappedDialogs.Length == 0 ? ResolvedPromise : wrappedDialogs[0].HasStarted;
        public IPromise HasFinished => wrappedDialogs.Length == 0 ? ResolvedPromise : wrappedDialogs[^1].HasFinished;

        public void RequestFinish(IVantrelWrapper? skipPayload = null)
        {
            foreach (var dialog in wrappedDialogs) dialog.RequestFinish(skipPayload);
        }
    }
}
