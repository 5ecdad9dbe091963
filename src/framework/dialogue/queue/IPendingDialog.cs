using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>Something that was handed to a dialogue queue.</summary>
public interface IPendingDialog
{
    IPromise HasStarted { get; }

    /// <summary>Resolves also for what was skipped.</summary>
    IPromise HasFinished { get; }

    /// <summary>Cuts it short, or throws it away if its turn has not come yet.</summary>
    void RequestFinish(IVantrelWrapper? skipPayload = null);
}
