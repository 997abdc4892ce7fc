/*
 * Provides services with realistic declarations, and some troublesome ones, for tests of the start
 * order. Quick services finish within the call and Slow ones a turn later, and both write their
 * names into the Diary, whose lines then show the order of starts and stops. The attributes carry
 * the information under test: what a service requires, what it only follows, and which class
 * stands behind an interface. The Troubled namespace adds failures, endless starts, circles and
 * handlers of remote configuration.
 */
using Talvori.Initialization;

// Services that carry the declarations of the game's real ones, and do nothing but write down when they start and stop.
namespace Talvori.Tests.StandIns
{
    public static class Diary
    {
        /// <summary>
        /// Shared by the services and SlowHandler and not emptied by them, so whoever compares its
        /// lines has to clear it first.
        /// </summary>
        public static readonly List<string> lines = [];
    }

    public static class StandInCore
    {
        public static Config.Config? Config { get; set; }
        public static IRemoteConfigHandler? Remote { get; set; }
        public static IData? Data { get; set; }
    }

    /// <summary>
    /// Writes the name of the concrete class, so Host gives "Host" and later "stop Host"; the
    /// namespace is left out.
    /// </summary>
    public abstract class Quick : CoreService
    {
        protected override void Initialize() => Diary.lines.Add(GetType().Name);
        protected override void Deinitialize() => Diary.lines.Add("stop " + GetType().Name);
    }

    /// <summary>
    /// Returns to the caller at the Yield and reports later, so a service that depends on it must
    /// wait for the callback and not for the return.
    /// </summary>
    public abstract class Slow : AsyncCoreService
    {
        protected override async void Initialize(Action<bool> finished)
        {
            await Task.Yield();
            // Written before the callback, because finished may start the next service at once,
            // and its line would then come first.
            Diary.lines.Add(GetType().Name);
            finished(true);
        }

        protected override async void Deinitialize(Action finished)
        {
            await Task.Yield();
            Diary.lines.Add("stop " + GetType().Name);
            finished();
        }
    }

    /// <summary>
    /// DefaultType is plain text that the compiler does not check, so it must be changed together
    /// with the class or the namespace.
    /// </summary>
    [ServiceTypeKey(TypeKey = "types/logger", DefaultType = "Talvori.Tests.StandIns.Logger")] public interface ILogger : ICoreService;
    [ServiceTypeKey(TypeKey = "types/activity", DefaultType = "Talvori.Tests.StandIns.Activity")] public interface IActivity : ICoreService;
    [ServiceTypeKey(TypeKey = "types/host", DefaultType = "Talvori.Tests.StandIns.Host")] public interface IHost : ICoreService;
    [ServiceTypeKey(TypeKey = "types/data", DefaultType = "Talvori.Tests.StandIns.Data")] public interface IData : ICoreService;
    [ServiceTypeKey(TypeKey = "types/localization", DefaultType = "Talvori.Tests.StandIns.Localization")] public interface ILocalization : ICoreService;
    [ServiceTypeKey(TypeKey = "types/input", DefaultType = "Talvori.Tests.StandIns.Input")] public interface IInput : ICoreService;
    [ServiceTypeKey(TypeKey = "types/audio", DefaultType = "Talvori.Tests.StandIns.Audio")] public interface IAudio : ICoreService;
    [ServiceTypeKey(TypeKey = "types/assets", DefaultType = "Talvori.Tests.StandIns.Assets")] public interface IAssets : ICoreService;
    /// <summary>
    /// The default names a class that does not exist, which gives Activity a service to follow that
    /// cannot be made.
    /// </summary>
    [ServiceTypeKey(TypeKey = "types/state", DefaultType = "No.Such.Class")] public interface IStates : ICoreService;

    /// <summary>
    /// These interfaces identify a service without a key or a default class, so the class has to be
    /// handed over itself.
    /// </summary>
    [ServiceIdentifyingType] public interface IConsent : ICoreService;
    [ServiceIdentifyingType] public interface IFirebase : ICoreService;
    [ServiceIdentifyingType] public interface IMessaging : ICoreService;
    [ServiceIdentifyingType] public interface IMetadata : ICoreService;
    [ServiceIdentifyingType] public interface IAdvertisingId : ICoreService;
    [ServiceIdentifyingType] public interface IAttribution : ICoreService;

    [RequiredServices] public sealed class Logger : Slow, ILogger;
    [RequiredServices, InitializeAfterServices(typeof(ILogger), typeof(IStates))] public sealed class Activity : Slow, IActivity;
    [RequiredServices, InitializeAfterServices(typeof(ILogger))] public sealed class Host : Quick, IHost;
    /// <summary>
    /// Names what it follows as text: the first is the ILogger above, the second matches no type
    /// here. Host is a real requirement, so the order is Logger, Host, Data.
    /// </summary>
    [RequiredServices(typeof(IHost)), InitializeAfterServices("Talvori.Tests.StandIns.ILogger", "No.Such.CloudSave")] public sealed class Data : Slow, IData;
    [RequiredServices, InitializeAfterServices(typeof(ILogger), typeof(IData))] public sealed class Localization : Slow, ILocalization;
    [RequiredServices, InitializeAfterServices(typeof(ILogger))] public sealed class Input : Quick, IInput;
    [RequiredServices(typeof(IHost)), InitializeAfterServices(typeof(ILogger), typeof(IData))] public sealed class Audio : Slow, IAudio;
    [RequiredServices(typeof(IHost))] public sealed class Assets : Quick, IAssets;
    /// <summary>
    /// Carries no attribute, unlike the classes with an empty [RequiredServices], which state that
    /// they need nothing.
    /// </summary>
    public sealed class MultiProject : Quick;
    [RequiredServices] public sealed class Consent : Slow, IConsent;
    [RequiredServices(typeof(IConsent))] public sealed class Firebase : Slow, IFirebase;
    [RequiredServices(typeof(IFirebase))] public sealed class Messaging : Quick, IMessaging;
    [RequiredServices] public sealed class Metadata : Quick, IMetadata;
    public sealed class AdvertisingId : Slow, IAdvertisingId;
    /// <summary>
    /// Requires three services and merely follows two more. Together with Publisher this makes a
    /// chain of five: Consent, Firebase, Messaging, Attribution, Publisher.
    /// </summary>
    [RequiredServices(typeof(IConsent), typeof(IAdvertisingId), typeof(IMetadata)), InitializeAfterServices(typeof(IFirebase), typeof(IMessaging))]
    public sealed class Attribution : Slow, IAttribution;
    [RequiredServices(typeof(IAttribution))] public sealed class Publisher : Quick;
    [RequiredServices(typeof(IFirebase))] public sealed class RemoteConfig : Quick;
    [InitializeAfterServices(typeof(IConsent), typeof(IAdvertisingId))] public sealed class Facebook : Quick;
    [RequiredServices(typeof(IAssets)), InitializeAfterServices(typeof(IConsent), typeof(IAdvertisingId), typeof(IMetadata))] public sealed class CrossPromo : Quick;
    public sealed class Advertisements : Quick;
    [RequiredServices(typeof(IFirebase))] public sealed class InAppMessaging : Quick;
    public sealed class Permissions : Quick;
    [RequiredServices(typeof(IFirebase))] public sealed class Crashlytics : Quick;
}

namespace Talvori.Tests.StandIns.Troubled
{
    /// <summary>
    /// Fails like Optional below, but its declaration asks that the whole start fail with it; the
    /// pair shows the difference that this setting makes.
    /// </summary>
    [RequiredServices, ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
    public sealed class Vital : CoreService
    {
        protected override void Initialize() => throw new InvalidOperationException("vital on purpose");
        protected override void Deinitialize() { }
    }

    [RequiredServices]
    public sealed class Optional : CoreService
    {
        protected override void Initialize() => throw new InvalidOperationException("optional on purpose");
        protected override void Deinitialize() { }
    }

    /// <summary>
    /// Keeps the callback instead of calling it, so its start stays open until a test calls End
    /// with true or false. Static, as the test does not make the instance itself; each new start
    /// replaces the callback.
    /// </summary>
    [RequiredServices]
    public sealed class Endless : AsyncCoreService
    {
        /// <summary>The test's end waits for it.</summary>
        public static Action<bool>? End { get; private set; }

        protected override void Initialize(Action<bool> finished) => End = finished;
        protected override void Deinitialize(Action finished) => finished();
    }

    /// <summary>Declares nothing, though its own interface is among those that such a class waits for.</summary>
    public sealed class Loner : Quick, ILoner;
    [ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/loner")] public interface ILoner : ICoreService;

    /// <summary>
    /// Names Optional twice, and by its class instead of an interface. As Optional throws at its
    /// start, this service has one requirement that fails and one, the host, that does not.
    /// </summary>
    [RequiredServices(typeof(Optional), typeof(IHost), typeof(Optional))] public sealed class Demanding : Quick;
    /// <summary>
    /// Host implements IHost and not this derived interface, so Veteran's requirement is met only
    /// if the old name is traced to its base.
    /// </summary>
    [Obsolete("IHost has taken its place")] public interface IFormerHost : IHost;
#pragma warning disable CS0618
    [RequiredServices(typeof(IFormerHost))] public sealed class Veteran : Quick;
#pragma warning restore CS0618
    /// <summary>
    /// Egg and Hen require each other, so no order can satisfy both.
    /// </summary>
    [RequiredServices(typeof(Hen))] public sealed class Egg : Quick;
    [RequiredServices(typeof(Egg))] public sealed class Hen : Quick;

    /// <summary>
    /// Claims to be awaitable but throws before it uses the callback, so whoever waits for the
    /// download gets the exception instead of an answer.
    /// </summary>
    public sealed class FailingHandler : IRemoteConfigHandler
    {
        public bool IsAwaitable => true;
        public void Initialize(Action? configDownloadedCallback) => throw new InvalidOperationException("remote on purpose");
        public void Deinitialize(Action? callback) => callback?.Invoke();
    }

    /// <summary>Answers on another thread, once it is let.</summary>
    public sealed class SlowHandler : IRemoteConfigHandler
    {
        /// <summary>
        /// Starts at 0, so the answer is held back until a test releases it; each release lets one
        /// Initialize through.
        /// </summary>
        public static readonly SemaphoreSlim mayAnswer = new(0);

        public bool IsAwaitable => true;

        /// <summary>
        /// Returns at once and waits on a pool thread, so the callback reaches the framework from
        /// outside its own thread. The diary line comes first, ahead of anything the callback sets
        /// off.
        /// </summary>
        public void Initialize(Action? configDownloadedCallback) => Task.Run(() =>
        {
            mayAnswer.Wait();
            Diary.lines.Add("remote configuration");
            configDownloadedCallback!();
        });

        /// <summary>
        /// Answers within the call on the caller's thread and does not wait for the semaphore.
        /// Unlike FailingHandler, it needs a callback that is not null.
        /// </summary>
        public void Deinitialize(Action? callback)
        {
            Diary.lines.Add("stop remote configuration");
            callback!();
        }
    }
}
