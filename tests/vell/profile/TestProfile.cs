/*
 * Sets up the game's profile services in a container, fills them from a JSON profile, and takes
 * the place of the server, the analytics reporter and the store for credentials. A change goes
 * from Send through ProfileModificationRequester to MakeSessionRequest, which only records it in a
 * list. Respond and Refuse find it there by its number and resolve it, and Receive does the whole
 * round trip in one call. TakeSentChanges reads the same list, while Events and FatalCode collect
 * what the game reports. If another server is passed in, requests bypass the list, so these
 * methods have nothing to work on.
 */
using System.Text.RegularExpressions;
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.Util.Promise;
using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Tests.Model;

namespace Vell.Tests.Profile;

/// <summary>A player's profile with the game's real content, and a server whose responses the test writes.</summary>
sealed partial class TestProfile : ISessionRequestMethod, ITransactionalAnalyticsEventCreator, IProfileModificationRequesterAnalytics,
    IUnrecoverableErrorHandler, IAnalyticsEventReporter, IUserProfileStoredCredentials, IReleaseBuildService, IDisposable
{
    readonly TestWorld test;
    readonly List<SessionRequest> requests = [];

    /// <summary>How many of the requests were returned by <see cref="TakeSentChanges"/>.</summary>
    int takenRequests;

    /// <summary>The number of the last change that <see cref="Receive"/> sent.</summary>
    int lastReceivedNumber;

    /// <param name="profile">The player's stored profile, as JSON.</param>
    /// <param name="server">Null if the test itself responds to all requests.</param>
    /// <param name="clock">Null for a clock that advances with the frames.</param>
    public TestProfile(string profile = "{}", ISessionRequestMethod? server = null, TimeProvider? clock = null)
    {
        test = new(clock: clock);
        Container = new(test.Scene.Container, "Profile");
        // Decides where requests end up: without a server they reach MakeSessionRequest below.
        Container.Bind<ISessionRequestMethod>().ToInstance(server ?? this);
        Container.Bind<ITransactionalAnalyticsEventCreator, IProfileModificationRequesterAnalytics>().ToInstance(this);
        Container.Bind<IUnrecoverableErrorHandler, IReleaseBuildService>().ToInstance(this);
        Container.Bind<IAnalyticsEventReporter>().ToInstance(this);
        AnalyticsEventContextInstaller.Install(Container, "test");
        Container.Bind<IAssetRetrievalService>().To<AssetRetrievalService>().Single();
        Container.Bind<ITimeService>().ToInstance(Time);
        Container.Bind<LocalizationHelper>().ToInstance(TestTexts.CreateHelper());
        Container.Install<ModelInstaller>();
        Container.Bind<LiveOpsPayloadCollection>().ToInstance(new());
        Container.Install<EncountersInstaller>();
        Container.Bind<SceneDatabase>().Single();
        Container.Bind<EnergyMeterService>().ToNewComponentOnNewObject().Single();
        Container.Bind<CustomItemTypeTransactionalAnalyticsRegistry>().Single();
        Container.Bind<MutableCustomItemStore>().AndInterfaces().ToInstance(new([]));
        Container.Bind<GameTypedCustomItemInterfaceFactory>().Single();
        Container.Install<GameRetrievalItemParserRegistryInstaller>();
        Container.Install<GameResponseItemParserRegistryInstaller>();
        Container.Bind<GameProfileRequestFactory>().Single();
        // Makes the first change number 1. Respond counts from 1, and so does Receive, whose
        // counter starts at 0 and is increased before its use.
        Container.Bind<ProfileSynchronizerConfig>().ToInstance(new() { NextModificationIndex = 1 });
        Container.Bind<IProfileUpdateHandler>().To<GameProfileUpdateHandler>().Single();
        Container.Bind<ProfileSynchronizer>().Single();
        Container.Bind<ProfileModificationRequester>().ToNewComponentOnNewObject().Single();
        Container.Install<RewardsInstaller>();
        Container.Bind<Foreground>().ToNewComponentOnNewObject().Single();
        Container.Bind<OnlineSyncPanel>().ToComponentOfTemplate(OnlineSyncPanel.Template).Single();
        Container.Bind<IUserProfileStoredCredentials>().ToInstance(this);
        Container.Install<ProfileServicesInstaller>();

        // The parser comes from the container, so the installers of the item parsers have to run
        // before this.
        var parsedProfile = Container.Resolve<IOrderedProfileResponseItemsParser<IGameProfileRetrievalItem>>().ParseResponseContainer(Read(profile));
        // An entry that can't be parsed stops the test here, instead of leaving it to run with a
        // part of the profile missing.
        Assert.Empty(parsedProfile.OrderedFailedItems);
        var items = new ProfileItemCollection<IGameProfileRetrievalItem>();
        foreach (var entry in parsedProfile.OrderedParsedItems) items.AddItems(entry.Items);
        var session = new PlayerSessionInitResult { UserID = "ME", NewUserSecretKey = "secret", ProfileItems = items };
        Container.Bind<PlayerSessionInitResult>().ToInstance(session);
        Tags = session.UserTags;
        // The default profile "{}" has no key-value item, so the store then starts with an empty
        // container.
        KeyValues = new(items.GetFirst<ProfileRetrievalItemKeyValueCollection>()?.KeyValueDataContainer ?? new MutableDataContainer());
        // The tags and the key values are known only now that the profile has been parsed. The
        // bound objects are the same ones that the properties return, so a test sees what the game
        // changes in them.
        Container.Bind<VellMutableUserTags>().AndInterfaces().ToInstance(Tags);
        Container.Bind<MutableProfileKeyValueStore>().AndInterfaces().ToInstance(KeyValues);
        // Runs after all bindings, so that everything it asks the container for is there.
        Container.Instantiator.Create<RetrievedProfileApplier>().ApplyProfileItems(items);
    }

    public Container Container { get; }
    public TestTime Time { get; } = new();
    public Inventory Inventory => Container.Resolve<Inventory>();
    public WorldMapProgressManager Maps => Container.Resolve<WorldMapProgressManager>();
    public ProfileInterface Facade => Container.Resolve<ProfileInterface>();
    public MutableCustomItemStore CustomItems => Container.Resolve<MutableCustomItemStore>();
    public VellMutableUserTags Tags { get; }
    public MutableProfileKeyValueStore KeyValues { get; }

    /// <summary>The reported analytics events, each with its name and parameters.</summary>
    public List<string> Events { get; } = [];

    /// <summary>The status code of an error after which the game would restart. Null if there was none.</summary>
    public int? FatalCode { get; private set; }
    public string? StoredUserID { get; private set; }
    public string? StoredSecretKey { get; private set; }
    /// <summary>
    /// False at first, true after StoreNewCredentials, and false again after EraseCredentials.
    /// </summary>
    public bool HasStoredCredentials => StoredUserID != null;
    public bool ExpectsErrors { set => test.ExpectsErrors = value; }

    public T Get<T>() where T : notnull => Container.Resolve<T>();

    /// <summary>Sends an empty change, responds with the given changes, and returns the response after it has been applied.</summary>
    public GameProfileModificationResponse Receive(string changes)
    {
        // Send runs a frame, so the request is in the list by the time Respond looks for it.
        // Result is read only after another frame, in which the game can deal with the response.
        var response = Send();
        Respond(++lastReceivedNumber, changes);
        Step();
        return response.Result;
    }

    /// <summary>Sends a change with the given items. Without any, it is an empty change to which the test can respond.</summary>
    public IPromise<GameProfileModificationResponse> Send(params IGameProfileModRequestItem[] items)
    {
        var request = Container.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        foreach (var item in items) request.AddItem(item);
        Container.Resolve<ProfileModificationRequester>().SendRequestAndApplyResult(request);
        // Gives the requester a frame to pass the change on. The returned promise can still be
        // open, because without a server it waits for the test to respond.
        test.Step();
        return request.ResponsePromise;
    }

    /// <param name="changeNumber">1 for the first change that was sent.</param>
    public void Respond(int changeNumber, string changes) =>
        RespondWith(changeNumber, $$"""{ "modifications": [{ "modificationIndex": {{changeNumber}}, "changes": {{changes}} }] }""", ProfileStatusCode.Success);

    /// <inheritdoc cref="Respond"/>
    public void Refuse(int changeNumber, ProfileStatusCode code) => RespondWith(changeNumber, $$"""{ "failed": {{changeNumber}} }""", code);

    public void Step() => test.Step();

    /// <summary>Returns the changes sent to the server since the last call, each with its reason. New IDs are replaced by "NEW", and " by '.</summary>
    public string[] TakeSentChanges()
    {
        // Lets changes that the game has just made reach the list before it is read.
        test.Step(2);
        // One request can carry several changes, and each becomes a string of its own. Changes
        // such as {"ids":["alien-Ab12Cd34"]} are returned as {'ids':['NEW']} after the reason, so
        // a test can compare them although the ID is random.
        string[] changes = [.. requests.Skip(takenRequests).SelectMany(request => request.RequestData.GetDataContainerListValue("modifications")!).Select(change =>
            $"{change.GetStringValue("reason")} {NewId().Replace(change.GetDataContainerValue("changes")!.ToJSON()!, "NEW").Replace('"', '\'')}")];
        // Counts requests and not changes, because Skip above works on requests.
        takenRequests = requests.Count;
        return changes;
    }

    /// <summary>Returns a line for each thing that the profile contains.</summary>
    public string[] Describe() =>
    [
        .. Inventory.Describe(),
        "tags " + Tags.GenerateCommaSeparatedSortedString(),
        "keys " + KeyValues.ToJSON(),
    ];

    public void Dispose()
    {
        // The container was created from the scene's container, so it is disposed of while the
        // test's world still exists.
        Container.Dispose();
        test.Dispose();
    }

    public static MutableDataContainer Read(string json) => MutableDataContainer.JSONToMutableDataContainer(json)!;

    void RespondWith(int changeNumber, string data, ProfileStatusCode code)
    {
        // The comma after the number keeps 1 from matching 10 or 12. If a change is in several
        // requests, the latest one is answered. If it is in none, the result is null and the next
        // line throws.
        var request = requests.FindLast(candidate => candidate.RequestData.ToJSON()!.Contains($"\"modificationIndex\":{changeNumber},"))!;
        // The system status is a success even for a refusal, so the game sees a server that works
        // but gives the profile's own status code.
        request.ResolveRequest(new(Read(data), SystemStatusCode.Success, (int)code));
    }

    SessionRequest ISessionRequestMethod.MakeSessionRequest(IMutableDataContainer requestData)
    {
        // Without a remote method and a config the request can't go anywhere. It only holds the
        // data until RespondWith resolves this same object.
        requests.Add(new(remoteMethod: null!, config: null!, requestData));
        return requests[^1];
    }

    void IProfileModificationRequesterAnalytics.ReportAnalytics(GameProfileModificationRequest request)
    {
        // Needs a request that already has its response. Events of the requested items come before
        // those of the response's items, and items without an event give null, which OfType drops
        // below.
        IAnalyticsEvent?[] events =
        [
            .. request.Items.EnumerateAll().Select(item => item.GenerateTransactionalAnalytics(this)),
            .. request.Response!.Items.EnumerateAll().Select(item => item.GeneratePostChangeTransactionalAnalytics(this)),
        ];
        ReportEventGroup(events.OfType<IAnalyticsEvent>());
    }

    public void ReportEvent(IAnalyticsEvent evt) => ReportEventGroup([evt]);
    public void ReportEventHierarchy(IAnalyticsEvent parentEvent, IEnumerable<IAnalyticsEvent> childEvents) => ReportEventGroup(childEvents.Prepend(parentEvent));
    /// <summary>
    /// The other report methods end here too, a parent event before its children. An event "sale"
    /// with the parameter amount 5 becomes "sale amount=5". AddRange runs the query at once, so the
    /// text shows the parameters as they were when the event was reported.
    /// </summary>
    public void ReportEventGroup(IEnumerable<IAnalyticsEvent> events) => Events.AddRange(events.Select(static each =>
        string.Join(' ', each.ConstructParameterDictionary().Select(static pair => $"{pair.Key}={pair.Value}").Prepend(each.EventName))));

    /// <summary>
    /// The event has no reporter, as ReportAnalytics collects it and passes it on. Without a parent
    /// context, only its own parameters appear in the text.
    /// </summary>
    IAnalyticsEvent ITransactionalAnalyticsEventCreator.CreateAnalyticsEventContainer(EconItemType itemType) =>
        new AnalyticsEvent(itemType.ToString(), reporter: null!, currentContext: null, includeParentContextParameters: false);

    /// <summary>
    /// Only keeps the code, so that a test can expect a fatal error. A later error replaces it.
    /// </summary>
    void IOnlineUnrecoverableSystemErrorHandler.HandleUnrecoverableError(int statusCode) => FatalCode = statusCode;

    /// <summary>
    /// No next key is ever pending, since StoreNextSecretKey drops what it is given.
    /// </summary>
    string? IUserProfileStoredCredentials.NextSecretKey => null;
    void IUserProfileStoredCredentials.StoreNextSecretKey(string secretKey) { }
    void IUserProfileStoredCredentials.StoreNewCredentials(string userID, string secretKey) => (StoredUserID, StoredSecretKey) = (userID, secretKey);
    void IUserProfileStoredCredentials.EraseCredentials() => (StoredUserID, StoredSecretKey) = (null, null);

    bool IReleaseBuildService.IsReleaseBuild => true;

    /// <summary>
    /// Matches a prefix and eight letters or digits. Short IDs that a test writes itself, such as
    /// "a1", stay readable.
    /// </summary>
    [GeneratedRegex("(character|alien|lootbox)-[A-Za-z0-9]{8}")]
    private static partial Regex NewId();
}
