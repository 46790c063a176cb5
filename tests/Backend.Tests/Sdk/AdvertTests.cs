/*
 * Runs the advert facade against a local network inside a headless host and checks what the game
 * is told and what the network is told. A test first calls Start, which boots the SDK and waits
 * until an interstitial and a rewarded video are loaded; Watch then plays one video to its answer.
 * Analytics handlers write each step into moments, so a test can compare the order of events.
 * Document parses what was last sent to the network, which is why tests trigger a new advert
 * before they read it. Dispose needs the host that Start creates.
 */
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Engine;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Internal.Analytics;
using Quelto.ZIF;

namespace Backend.Tests.Sdk;

/// <summary>Adverts through facade and local network, and what the network is told about them.</summary>
public sealed class AdvertTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    readonly ScriptedScreens screens = new();
    readonly List<string> moments = [];
    HeadlessHost host = null!;

    public void Dispose()
    {
        // The host goes first, since it was opened on this folder.
        host.Dispose();
        folder.Delete(true);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_video_pays_only_when_it_was_watched_to_its_end(bool isWatched)
    {
        Start(false);
        // The delay of 3 is what lets the closed event report a duration of at least 3000, the
        // last True in the expected list.
        screens.OnAdvert = async onClicked =>
        {
            await MainThread.Delay(3);
            onClicked();
            return isWatched;
        };
        Assert.Equal(isWatched, Watch());
        // Just the first six are compared, because the load of the next video may already have
        // added more.
        Assert.Equal(["request", "loaded", "shown", "impression", "clicked", $"closed {isWatched} True"], moments[..6]);
        // A second round shows that another video is ready after the first and gives the same
        // answer.
        Assert.Equal(isWatched, Watch());
    }

    [Fact]
    public void A_second_request_while_one_is_on_the_screen_gets_nothing()
    {
        Start(false);
        // Left unfinished, this keeps the first video on the screen until the test ends it.
        TaskCompletionSource<bool> watching = new();
        screens.OnAdvert = _ => watching.Task;
        List<string> answers = [];
        QueltoPlimsa.ShowRewardedVideo(isWatched => answers.Add($"first {isWatched}"), "a");
        // Without this wait the second request could arrive before the first video is shown, and
        // the case would not be tested.
        WaitFor(() => moments.Contains("shown"));
        QueltoPlimsa.ShowRewardedVideo(isWatched => answers.Add($"second {isWatched}"), "b");
        watching.SetResult(true);
        WaitFor(() => answers.Count == 2);
        // The refusal comes at once, while the first answer has to wait for its video, hence this
        // order.
        Assert.Equal(["second False", "first True"], answers);
    }

    [Fact]
    public void Without_consent_the_network_learns_the_version_and_nothing_else()
    {
        Start(false);
        Watch();
        // The version is built from the Major 4 and Minor 12 that Start hands out as a resource;
        // the missing third number becomes 0.
        Assert.Equal("""{"unity_version":"4.12.0"}""", ZifSdk.LogSdkDebugInfo);
    }

    [Fact]
    public void With_consent_it_learns_what_became_of_the_last_adverts_also_after_a_restart()
    {
        Start(true);
        Assert.Equal(["unity_version", "qplimsa_version", "plugin_version", "session_id", "install_date", "session_start_date"], Document().Select(entry => entry.Key).Take(6));
        // The folder is new, so there is no earlier session to tell of.
        Assert.False(Document().ContainsKey("prev_session_start_date"));
        Watch();
        // The next advert is on its way by now, and each request sends what is known.
        JsonObject seen = Document();
        // Start causes two requests, one for each kind of advert, and the video that follows the
        // watched one is the third: count_req 3 and rv_load_index 2. One is taken from
        // fs_load_index, so the document itself must hold 2.
        Assert.Equal("1 1 3 2", $"{seen["rv_count_since_install"]} {seen["fs_load_index"]!.GetValue<int>() - 1} {seen["count_req"]} {seen["rv_load_index"]}");
        // Single also checks that the video now loading has no entry of its own yet.
        JsonObject video = seen["last_x_session_desc"]!.AsArray().Select(one => one!.AsObject()).Single(one => one["placement"]!.GetValue<string>() == "rv");
        Assert.Equal("1 0 0", $"{video["is_shown"]} {video["is_clicked"]} {video["is_skipped"]}");
        // The second Start opens the same folder, so what the first session stored there must come
        // back as the previous one.
        host.Dispose();
        Start(true);
        JsonObject next = Document();
        Assert.Equal(seen["session_start_date"]!.ToString(), next["prev_session_start_date"]!.ToString());
        Assert.Equal(video["date"]!.ToString(), next["prev_x_session_desc"]!.AsArray().Single(one => one!["placement"]!.ToString() == "rv")!["date"]!.ToString());
    }

    [Fact]
    public void The_next_advert_tells_of_the_present_session_and_of_the_last_battle()
    {
        Start(true);
        string first = Document()["session_id"]!.ToString();
        QueltoPlimsa.OnGameStarted("1", []);
        // The first one has set up the battle.
        foreach (float seconds in (float[])[0.5f, 0.05f, 0.033f, 0.1f, 2]) host.Frame(seconds);
        QueltoPlimsa.OnGameFinished(true, 0, "1", []);
        // This frame falls after the end of the battle and must not raise the numbers below.
        host.Frame(0.1f);
        Watch();
        JsonObject document = Document();
        Assert.Equal("1 1 2", $"{document["game_count"]} {document["game_count_success"]} {document["play_time"]}");
        Assert.Equal("3 2", $"{document["perf_metrics"]!["bad_frames"]} {document["perf_metrics"]!["terrible_frames"]}");
        // Nobody plays while the window is minimised.
        QueltoPlimsa.OnGameStarted("1", []);
        host.Pause(true);
        // The long pause ends the session, so the id changes and the session count becomes 2,
        // while play_time stays at 2.
        host.Run(1900, 10);
        host.Pause(false);
        QueltoPlimsa.OnGameFinished(false, 0, "1", []);
        Watch();
        document = Document();
        Assert.NotEqual(first, document["session_id"]!.ToString());
        Assert.Equal("2 2 1 2", $"{document["session_count_since_install"]} {document["game_count"]} {document["game_count_success"]} {document["play_time"]}");
    }

    [Fact]
    public void Histories_hold_the_newest_of_a_run_and_the_first_ever()
    {
        Start(true);
        // 25 rounds overfill a history of 20: the newest keep c5 to c24, and the first ever keep
        // the two from Start and c0 to c17.
        for (int i = 0; i < 25; i++)
        {
            AnalyticsManager.Track(AdUnitFormat.Interstitial, new AdLoadedEventAnalyticsInfo { ImpressionId = $"a{i}", Creative = $"c{i}" });
            AnalyticsManager.Track(AdUnitFormat.Interstitial, new ZifImpressionAnalyticsInfo { AdUnitFormat = AdUnitFormat.Interstitial, Revenue = 0.5 });
            AnalyticsManager.Track(AdUnitFormat.Interstitial, new AdClosedEventAnalyticsInfo { ImpressionId = $"a{i}", AdDuration = 1999 });
        }
        AnalyticsManager.Track(AdUnitFormat.Interstitial, new AdAnalyticsInfo { ImpressionId = "next" });
        JsonObject document = Document();
        Assert.Equal(("c5", "c24", 20), Ends("last_x_session_desc"));
        // The two that were loaded at the start come before them.
        Assert.Equal(("c0", "c17", 18), Ends("first_x_session_desc"));
        // 25 impressions of 0.5 make 12.5, the same for the session and since install because
        // there was just one session. A duration of 1999 is cut to 1, not rounded to 2.
        Assert.Equal("12.5 12.5 1 1", $"{document["rev_gen"]!["fs"]} {document["rev_gen_since_install"]!["fs"]} "
            + $"{document["last_x_session_desc"]![0]!["duration"]} {document["has_skip_prior_rv"]}");

        (string First, string Last, int Count) Ends(string key)
        {
            // Adverts from the local network carry the creative "house" and are left out, so that
            // the tracked ones can be counted alone.
            string[] creatives = [.. document[key]!.AsArray().Select(one => one!["crea_id"]!.ToString()).Where(creative => creative != "house")];
            return (creatives[0], creatives[^1], creatives.Length);
        }
    }

    static JsonObject Document() => JsonNode.Parse(ZifSdk.LogSdkDebugInfo!)!.AsObject();

    bool Watch()
    {
        // Null means that no answer has come yet, which keeps it apart from an answer of false.
        bool? answer = null;
        QueltoPlimsa.ShowRewardedVideo(isWatched => answer = isWatched, "test");
        WaitFor(() => answer != null);
        return answer!.Value;
    }

    /// <summary>The network has a thread of its own.</summary>
    void WaitFor(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => host.WaitFor(condition, what: what);

    void Start(bool hasConsent)
    {
        host = new(folder.FullName);
        // Consent is set before the SDK starts, so that even the first requests follow it.
        PrivacyManager.HasAdsConsent = hasConsent;
        QueltoPlimsaBehaviour.Start(new()
        {
            Resources = static name => name == "QueltoVersion" ? """{"Major": 4, "Minor": 12}""" : "{}", HasAdverts = true, ContextLicenseKey = "key",
        });
        QueltoPlimsaServices.Add<IPublisherScreens>(screens);
        // The handlers are attached before WaitFor lets the host run, otherwise the first
        // "request" would be missing from moments.
        AnalyticsManager.OnRewardedVideoLoadRequestEvent += _ => moments.Add("request");
        AnalyticsManager.OnRewardedVideoLoadedEvent += _ => moments.Add("loaded");
        AnalyticsManager.OnRewardedVideoShownEvent += _ => moments.Add("shown");
        AnalyticsManager.OnImpressionTrackedEvent += info => moments.Add("impression");
        AnalyticsManager.OnRewardedVideoClickedEvent += _ => moments.Add("clicked");
        AnalyticsManager.OnRewardedVideoClosedEvent += info => moments.Add($"closed {info.AdReward} {info.AdDuration >= 3000}");
        // The last moment is looked at after both adverts are ready; on an empty list the index
        // would throw.
        WaitFor(() => ZifSdk.IsInterstitialReady && ZifSdk.IsRewardedAdReady && moments[^1] == "loaded");
    }
}
