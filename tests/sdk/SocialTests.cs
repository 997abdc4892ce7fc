/*
 * Checks what the Facebook service does with calls made before its SDK has started. Network takes
 * the social slot, keeps the callback of Start until the test calls Begin, and passes the calls
 * under test on to a spy. The spy's list then shows what was kept, what was dropped and in which
 * order.
 */
using Talvori.Facebook;
using Talvori.Privacy;
using Talvori.Sdks;

namespace Talvori.Tests.Sdk;

public class SocialTests : SdkTest
{
    [Fact]
    public void Events_wait_for_the_network_and_revenue_does_not()
    {
        var (slot, spy) = Spy.In<ISocialSdk>();
        var network = new Network(slot);
        Outside.Social = network;
        var service = Service<IFacebookService>();
        service.LogEvent("jump");
        service.LogPurchase(1, "USD");
        service.LogLevelEvent(3);
        Assert.Empty(spy.Calls);

        network.Begin();
        // The purchase is missing because it was dropped, not kept; the level event arrives under
        // Facebook's own name. The split cuts off a dictionary argument, which the spy writes as
        // its type name.
        Assert.Equal(["SetAutoLogAppEventsEnabled False", "SetAdvertiserTrackingEnabled False", "ActivateApp", "LogEvent jump", "LogEvent fb_mobile_level_achieved"],
            spy.Calls.Select(call => call.Split(" System.")[0]));

        Outside.Privacy.Allow(PrivacySwitch.All[1], true);
        // Nobody awaits this task, so the new choice must have arrived by the time the call
        // returns.
        Service<IConsentService>().AskForConsentAsync(ConsentType.Legal);
        Assert.Equal("SetAutoLogAppEventsEnabled True", spy.Calls.Last());
    }

    /// <summary>Starts when the test says so.</summary>
    sealed class Network(ISocialSdk told) : ISocialSdk
    {
        Action completed = static () => { };

        public bool IsInitialized { get; private set; }
        public bool IsLoggedIn => false;
        public void Start(FacebookConfigNode options, bool logging, Action<bool> viewHidden, Action completed) => this.completed = completed;

        public void Begin()
        {
            // Set before the callback, so that code run by it already finds the network ready.
            IsInitialized = true;
            completed();
        }

        public void ActivateApp() => told.ActivateApp();
        public void LogEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object?>? parameters) => told.LogEvent(name, valueToSum, parameters);
        public void LogPurchase(float value, string currency, IReadOnlyDictionary<string, object?>? parameters) => told.LogPurchase(value, currency, parameters);
        public void SetDataProcessingOptions(IReadOnlyList<string> options) { }
        public void SetAutoLogAppEventsEnabled(bool isOn) => told.SetAutoLogAppEventsEnabled(isOn);
        public void SetAdvertiserTrackingEnabled(bool isOn) => told.SetAdvertiserTrackingEnabled(isOn);
        public void Login(IReadOnlyList<string> permissions, bool isRead, Action<LoginResult> answer) { }
        public void Logout() { }
        public void Graph(string query, HttpMethod method, HttpContent? form, Action<GraphApiResult> answer) { }
        public void ShareLink(string link, Action<ShareResult> answer) { }
        public void Invite(string message, Action<InviteResult> answer) { }
    }
}
