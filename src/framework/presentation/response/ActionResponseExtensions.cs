/*
 * Passes one payload to the responders in list order; a null list does nothing.
 */
namespace Vell.Framework.Presentation;

public static class ActionResponseExtensions
{
    public static void DispatchEvent(this IReadOnlyList<IActionResponder>? responders, IVantrelWrapper? payload)
    {
        for (int i = 0; i < responders?.Count; i++) responders[i].DispatchEvent(payload);
    }
}
