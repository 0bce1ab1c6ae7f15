using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Ads.Attribution;
using Oravine.Game.Economy.Ads.Quality;
using Oravine.Game.Economy.Ads.Reviews;
using Oravine.Game.Economy.Ads.Tracking;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Tests.Economy.Ads;

/// <summary>Attribution, reviews and the other services that start beside the adverts.</summary>
public sealed class OutsideServiceTests : IDisposable
{
    private const string Invitation = "oravine://invite?deep_link_sub1=SESAME";

    private readonly TestGame _game = new() { Level = 8 };

    private AppsFlyerCallbacksProcessor Links => _game.Get<AppsFlyerCallbacksProcessor>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("", "Organic", null, false)]
    [InlineData("oravine://welcome?gift=none", "Organic", null, false)]
    [InlineData(Invitation, "Non-organic", "SESAME", false)]
    [InlineData("oravine://invite?deep_link_sub1=SESAME%22%7B", "Organic", null, true)]
    [InlineData("SESAME is no link", "Organic", null, true)]
    public void An_installation_is_organic_unless_an_invitation_brought_it(string link, string status, string? token, bool isMalformed)
    {
        _game.Backend.Edit("client-config", config => config["send_appsflyer_parameter_to_be"] = true);
        _game.Link = link;

        _game.Start();

        Assert.Equal((status, token), (_game.Get<IAppsFlyerAttributionProvider>().GetAttributionData()!.AfStatus, Links.LastInviteToken));
        Assert.Equal(isMalformed, _game.Logged.Any(line => line.Text.Contains("malformed")));
        Assert.DoesNotContain(_game.Logged, line => line.Text.Contains("SESAME"));
    }

    [Fact]
    public void An_invitation_at_a_later_start_is_only_a_link()
    {
        _game.Start().Link = Invitation;

        _game.Restart();

        Assert.Null(Links.LastInviteToken);
        Assert.Null(_game.Get<IAppsFlyerAttributionProvider>().GetAttributionData());
        Assert.Equal((DeepLinkStatus.Found, "SESAME"), (Links.LastDeepLinkEventsArgs!.Status, Links.LastDeepLinkEventsArgs.DeepLink!["deep_link_sub1"]));
    }

    [Fact]
    public void A_broken_text_is_logged_without_its_token_and_a_whole_one_passes_it_on()
    {
        _game.Start().ExpectError("onAppOpenAttribution Parse");
        _game.ExpectError("onConversionDataSuccess Parse");

        Links.onAppOpenAttribution("""{"deepLink":"SESAME"}""");
        Links.onConversionDataSuccess("""{"deep_link_sub1":"SESAME""");
        Links.onDeepLinking("[SESAME");
        Assert.DoesNotContain(_game.Logged, line => line.Text.Contains("SESAME"));
        Assert.Equal((null, DeepLinkStatus.Error), (Links.LastInviteToken, Links.LastDeepLinkEventsArgs!.Status));

        Links.onAppOpenAttribution("""{"deepLink":{"deep_link_sub1":"ABC"}}""");
        Assert.Equal("ABC", Links.LastInviteToken);
    }

    [Theory]
    [InlineData(0, true, 1)]
    [InlineData(0, false, 0)]
    [InlineData(3, true, 1)]
    [InlineData(9, true, 0)]
    public void A_good_rating_leads_to_the_review_if_the_platform_allows_it_in_time(double seconds, bool isGood, int launches)
    {
        var platform = new StandInReview { OnRequest = () => Task.FromResult(ReviewErrorCode.RequestFailed) };
        var reviews = _game.Start().Services.Create<AndroidReviewService>(platform);
        _game.Finish(reviews.InitializeAsync());
        platform.OnRequest = async () =>
        {
            await Wait.Seconds(seconds);
            return ReviewErrorCode.NoError;
        };

        if (isGood)
            reviews.OnYesButtonClicked(5);
        else
            reviews.OnNoButtonClicked(2);
        _game.Run(11);
        _game.SendReports();

        Assert.Equal(launches, platform.Launches);
        Assert.Equal(isGood ? 5 : 2, (int)Assert.Single(_game.Events("rate_us_choice"))["rate"]!);
    }

    [Fact]
    public void Services_that_answer_late_hold_nobody_up_and_are_set_up_when_they_do()
    {
        var late = new TaskCompletionSource();
        _game.StartSteered(() => _game.Get<StandInAdQuality>().OnStart = _game.Get<StandInSocialAnalytics>().OnStart = () => late.Task);
        var social = _game.Get<StandInSocialAnalytics>();
        CoreLogger.LogType |= ELogType.Warning | ELogType.Log;
        _game.Run(8);
        _game.WaitForAds();

        late.SetResult();
        _game.Minimise();
        _game.Restore();

        Assert.Equal(2, _game.Logged.Count(line => line.Text.Contains("initialization timed out after 1500ms")));
        Assert.Contains(_game.Logged, line => line.Text.Contains("Ad Quality SDK initialized successfully"));
        Assert.Equal((2, ""), (social.Activations, social.DataProcessingOptions));
    }

    [Fact]
    public void The_question_before_the_tracking_dialog_is_confirmed_once()
    {
        var (confirmed, dialog) = (0, new TaskCompletionSource());
        var popup = _game.Finish(_game.Start().Get<IPopupService>().ShowAsync(new ResourceAsset(DeferredIosAttView.Asset), new DeferredIosAttData(() =>
        {
            confirmed++;
            return dialog.Task;
        })))!;

        _game.PressWhenReady("CONTINUE");
        _game.Run(1);
        _game.PressWhenReady("CONTINUE");
        Assert.Equal((1, false), (confirmed, popup.IsClosed));

        dialog.SetResult();
        _game.RunUntil(() => popup.IsClosed);
    }
}
