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

/// <summary>A player's profile with the game's real content, and a server whose answers the test writes.</summary>
sealed partial class TestProfile : ISessionRequestMethod, ITransactionalAnalyticsEventCreator, IProfileModificationRequesterAnalytics,
    IUnrecoverableErrorHandler, IAnalyticsEventReporter, IUserProfileStoredCredentials, IReleaseBuildService, IDisposable
{
    readonly TestWorld test;
    readonly List<SessionRequest> requests = [];
    int takenRequests, received;

    /// <param name="server">Null if the test itself answers all requests.</param>
    public TestProfile(string profile = "{}", ISessionRequestMethod? server = null, TimeProvider? clock = null)
    {
        test = new(clock: clock);
        Container = new(test.Scene.Container, "Profile");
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
        Container.Bind<ProfileSynchronizerConfig>().ToInstance(new() { NextModificationIndex = 1 });
        Container.Bind<IProfileUpdateHandler>().To<GameProfileUpdateHandler>().Single();
        Container.Bind<ProfileSynchronizer>().Single();
        Container.Bind<ProfileModificationRequester>().ToNewComponentOnNewObject().Single();
        Container.Install<RewardsInstaller>();
        Container.Bind<Foreground>().ToNewComponentOnNewObject().Single();
        Container.Bind<OnlineSyncPanel>().ToComponentOfTemplate(OnlineSyncPanel.Template).Single();
        Container.Bind<IUserProfileStoredCredentials>().ToInstance(this);
        Container.Install<ProfileServicesInstaller>();

        var parsedProfile = Container.Resolve<IOrderedProfileResponseItemsParser<IGameProfileRetrievalItem>>().ParseResponseContainer(Read(profile));
        Assert.Empty(parsedProfile.OrderedFailedItems);
        var items = new ProfileItemCollection<IGameProfileRetrievalItem>();
        foreach (var entry in parsedProfile.OrderedParsedItems) items.AddItems(entry.Items);
        var session = new PlayerSessionInitResult { UserID = "ME", NewUserSecretKey = "secret", ProfileItems = items };
        Container.Bind<PlayerSessionInitResult>().ToInstance(session);
        Tags = session.UserTags;
        KeyValues = new(items.GetFirst<ProfileRetrievalItemKeyValueCollection>()?.KeyValueDataContainer ?? new MutableDataContainer());
        Container.Bind<VellMutableUserTags>().AndInterfaces().ToInstance(Tags);
        Container.Bind<MutableProfileKeyValueStore>().AndInterfaces().ToInstance(KeyValues);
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
    public int? FatalCode { get; private set; }
    public string? StoredUserID { get; private set; }
    public string? StoredSecretKey { get; private set; }
    public bool HasStoredCredentials => StoredUserID != null;
    public bool ExpectsErrors { set => test.ExpectsErrors = value; }

    public T Get<T>() where T : notnull => Container.Resolve<T>();

    /// <summary>Sends a change, answers it with the given changes, and returns the answer after it has been applied.</summary>
    public GameProfileModificationResponse Receive(string changes)
    {
        var answer = Send();
        Respond(++received, changes);
        Step();
        return answer.Result;
    }

    public IPromise<GameProfileModificationResponse> Send(params IGameProfileModRequestItem[] items)
    {
        var request = Container.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.Debug);
        foreach (var item in items) request.AddItem(item);
        Container.Resolve<ProfileModificationRequester>().SendRequestAndApplyResult(request);
        test.Step();
        return request.ResponsePromise;
    }

    /// <summary>Answers the change with the given index.</summary>
    public void Respond(int index, string changes) =>
        AnswerWith(index, $$"""{ "modifications": [{ "modificationIndex": {{index}}, "changes": {{changes}} }] }""", 100);

    public void Refuse(int index, ProfileStatusCode code) => AnswerWith(index, $$"""{ "failed": {{index}} }""", (int)code);

    public void Step() => test.Step();

    /// <summary>Returns the changes sent to the server since the last call, each with its reason. New IDs are replaced by "NEW", and " by '.</summary>
    public string[] TakeSentChanges()
    {
        test.Step(2);
        string[] changes = [.. requests.Skip(takenRequests).SelectMany(request => request.RequestData.GetDataContainerListValue("modifications")!).Select(change =>
            $"{change.GetStringValue("reason")} {NewId().Replace(change.GetDataContainerValue("changes")!.ToJSON()!, "NEW").Replace('"', '\'')}")];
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
        Container.Dispose();
        test.Dispose();
    }

    public static MutableDataContainer Read(string json) => MutableDataContainer.JSONToMutableDataContainer(json)!;

    void AnswerWith(int index, string data, int code)
    {
        var request = requests.FindLast(candidate => candidate.RequestData.ToJSON()!.Contains($"\"modificationIndex\":{index},"))!;
        request.ResolveRequest(new(Read(data), SystemStatusCode.Success, code));
    }

    SessionRequest ISessionRequestMethod.MakeSessionRequest(IMutableDataContainer requestData)
    {
        requests.Add(new(null!, null!, requestData));
        return requests[^1];
    }

    void IProfileModificationRequesterAnalytics.ReportAnalytics(GameProfileModificationRequest request)
    {
        IAnalyticsEvent?[] events =
        [
            .. request.Items.EnumerateAll().Select(item => item.GenerateTransactionalAnalytics(this)),
            .. request.Response!.Items.EnumerateAll().Select(item => item.GeneratePostChangeTransactionalAnalytics(this)),
        ];
        ReportEventGroup(events.OfType<IAnalyticsEvent>());
    }

    public void ReportEvent(IAnalyticsEvent evt) => ReportEventGroup([evt]);
    public void ReportEventHierarchy(IAnalyticsEvent parentEvent, IEnumerable<IAnalyticsEvent> childEvents) => ReportEventGroup(childEvents.Prepend(parentEvent));
    public void ReportEventGroup(IEnumerable<IAnalyticsEvent> events) => Events.AddRange(events.Select(static each =>
        string.Join(' ', each.ConstructParameterDictionary().Select(static pair => $"{pair.Key}={pair.Value}").Prepend(each.EventName))));

    IAnalyticsEvent ITransactionalAnalyticsEventCreator.CreateAnalyticsEventContainer(EconItemType itemType) =>
        new AnalyticsEvent(itemType.ToString(), null!, null, includeParentContextParameters: false);

    void IOnlineUnrecoverableSystemErrorHandler.HandleUnrecoverableError(int statusCode) => FatalCode = statusCode;

    string? IUserProfileStoredCredentials.NextSecretKey => null;
    void IUserProfileStoredCredentials.StoreNextSecretKey(string secretKey) { }
    void IUserProfileStoredCredentials.StoreNewCredentials(string userID, string secretKey) => (StoredUserID, StoredSecretKey) = (userID, secretKey);
    void IUserProfileStoredCredentials.EraseCredentials() => (StoredUserID, StoredSecretKey) = (null, null);

    bool IReleaseBuildService.IsReleaseBuild => true;

    [GeneratedRegex("(character|alien|lootbox)-[A-Za-z0-9]{8}")]
    private static partial Regex NewId();
}
