using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>A handle for dialogue that was added to a queue.</summary>
public interface IPendingDialog
{
    IPromise HasStarted { get; }

    /// <summary>Also resolves if the dialogue was skipped.</summary>
    IPromise HasFinished { get; }

    /// <summary>Ends the dialogue early, or skips it if it hasn't been shown yet.</summary>
    /// <param name="skipInformation">Data about the skip for the parts of the dialogue box. Null for none.</param>
    void RequestFinish(IVantrelWrapper? skipInformation = null);
}
