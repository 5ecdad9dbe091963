/*
 * Supplies a fixed build number, which VersionTextDisplay puts in parentheses after the version.
 */
namespace Vell.Game.Services;

public sealed class BuildNumberProvider : IBuildNumber
{
    public long BuildNumber => 4926;
}
