/*
 * Selects the formula that JTween applies to a tween's progress.
 */
namespace Kestra.Vantrel;

public enum EaseType
{
    Linear = 0,
    EaseInCubic = 1,
    EaseOutCubic = 2,
    EaseInElastic = 3,
    EaseOutElastic = 4,
}
