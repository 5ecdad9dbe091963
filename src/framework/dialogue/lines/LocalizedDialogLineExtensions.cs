using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>Queues whole conversations. Lines for different queues take turns: each run waits until the one before is over.</summary>
public static class LocalizedDialogLineExtensions
{
    /// <param name="afterPromise">The conversation begins when this has settled; null: now.</param>
    public static IPendingDialog Enqueue(this IEnumerable<LocalizedDialogLine>? lines, IPromise? afterPromise = null)
    {
        var runs = new List<IPendingDialog>();
        if (lines == null) return new PendingDialogCollection(runs);
        var run = new List<LocalizedDialogLine>();
        foreach (var line in lines)
        {
            if (run.Count > 0 && run[^1].InQueue != null && run[^1].InQueue != line.InQueue) CloseRun();
            run.Add(line);
        }
        CloseRun();
        return new PendingDialogCollection(runs);

        void CloseRun()
        {
            var closed = new PendingDialog([.. run], afterPromise);
            runs.Add(closed);
            afterPromise = closed.HasFinished;
            run.Clear();
        }
    }

    /// <summary>Lines that follow each other in one queue.</summary>
    public sealed class PendingDialog : IPendingDialog
    {
        readonly List<LocalizedDialogLine> lines;
        readonly Deferred started = new(), finished = new();
        PendingDialogCollection? pendingDialog;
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
            // What was called off before its turn never comes: an idle queue would show its first line at once.
            pendingDialog = new(isFinishRequested ? [] : [.. lines.Select(line => line.Enqueue())]);
            pendingDialog.HasStarted.Always(() => started.Resolve());
            pendingDialog.HasFinished.Always(() => finished.Resolve());
            if (isFinishRequested) pendingDialog.RequestFinish(skipPayload);
        }
    }

    /// <summary>Several handles as one, from the start of the first to the end of the last.</summary>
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
