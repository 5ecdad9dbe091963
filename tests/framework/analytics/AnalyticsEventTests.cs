/*
 * Tests which parameters an analytics event takes from the contexts around it. The constructor
 * builds two nested containers, a session and a battle inside it, and installs a context in each.
 * Events are created by the battle's factory, so they see both contexts, and the tests compare
 * their parameters as JSON, including the order of the keys.
 */
using Kestra.Vantrel.AnalyticsService;

namespace Vell.Framework.Tests.Analytics;

/// <summary>Tests the parameters of an event that happens in a battle, within a session.</summary>
public class AnalyticsEventTests
{
    /// <summary>
    /// The battle container has the session as its parent, so it finds the reporter that is bound
    /// only there.
    /// </summary>
    readonly Container session = new(), battle;

    public AnalyticsEventTests()
    {
        session.Bind<IAnalyticsEventReporter>().ToInstance(new NoReporter());
        AnalyticsEventContextInstaller.Install(session, "session");
        battle = new(session);
        AnalyticsEventContextInstaller.Install(battle, "battle");
    }

    [Fact]
    public void An_event_takes_its_parameters_from_its_contexts_at_creation_and_the_nearest_one_wins()
    {
        // Contexts may update their parameters each time an event reads them.
        int readCount = 0;
        var outer = session.Resolve<IAnalyticsEventContext>();
        // The counter shows when the contexts are read: once for each event created with contexts,
        // and not again when its JSON is built.
        outer.OnWillReadParameters += () => outer.SetParam("read", ++readCount);
        outer.SetParam("place", "menu");
        battle.Resolve<IAnalyticsEventContext>().SetParam("place", "arena");

        var first = CreateEvent("hit", withContexts: true);
        // The first event has already copied "arena", so only the second one gets this value.
        battle.Resolve<IAnalyticsEventContext>().SetParam("place", "later");
        // Reported in double precision, which shows the rounding of the float.
        first.SetParam("damage", .1f);
        var second = CreateEvent("hit", withContexts: true);

        // "place" comes from both contexts: the battle's value replaces "menu", but the key keeps
        // its place ahead of "read".
        Assert.Equal("""{"place":"arena","read":1,"damage":0.10000000149011612}""", first.InternalContainer.ToJSON());
        Assert.Equal("""{"place":"later","read":2}""", second.InternalContainer.ToJSON());
        Assert.Equal("{}", CreateEvent("hit", withContexts: false).InternalContainer.ToJSON());
    }

    [Fact]
    public void Only_the_keys_of_an_event_and_of_its_own_context_get_a_name_prefix()
    {
        session.Resolve<IAnalyticsEventContext>().SetParam("user", "me");
        battle.Resolve<IAnalyticsEventContext>().SetParam("mode", "story");
        // Created without contexts, so the other parameters in the result can only come from the
        // combining call below.
        var hit = CreateEvent("hit", withContexts: false);
        hit.SetParam("damage", 3);

        // The event's name goes before "damage" and the battle's before "mode", while "user" from
        // the outer session stays bare.
        Assert.Equal("""{"user":"me","battle.mode":"story","hit.damage":3}""", hit.ConstructCombinedParameterDataContainer(includeParentContextParams: true, prependContextName: true).ToJSON());
    }

    IAnalyticsEvent CreateEvent(string name, bool withContexts) => battle.Resolve<AnalyticsEventFactory>().Create(name, withContexts);

    /// <summary>These tests read the events instead of sending them.</summary>
    sealed class NoReporter : IAnalyticsEventReporter
    {
        public void ReportEvent(IAnalyticsEvent evt) { }
        public void ReportEventGroup(IEnumerable<IAnalyticsEvent> events) { }
        public void ReportEventHierarchy(IAnalyticsEvent parentEvent, IEnumerable<IAnalyticsEvent> childEvents) { }
    }
}
