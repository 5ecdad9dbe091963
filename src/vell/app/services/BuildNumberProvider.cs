/*
 * Supplies the build number as a fixed constant, through the IBuildNumber interface.
 */
namespace Vell.App;

public sealed class BuildNumberProvider : IBuildNumber
{
    public long BuildNumber => 4926;
}
