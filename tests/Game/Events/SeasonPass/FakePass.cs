using System.IO.Compression;
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.LiveOps;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Badge;
using Oravine.Game.Events.SeasonPass.Popups;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Tests.Events.SeasonPass;

/// <summary>
/// A short pass with pop-ups that only a test can press. Its missions end at 0, 10, 30 and 60 points and its vault's at 80
/// and 100, for 50 and 70 coins. Each win brings 5 points; the start pays a buyer 100 coins.
/// </summary>
internal static class FakePass
{
    private const string Template = "Tests/Pass";

    private static readonly string[] Looks =
        ["StartPopup", "EndPopup", "main_popup", "vault_popup", "rewards_popup", "OfferPopup", "PerksPopup", "ftue"];

    /// <summary>On the first day of its run.</summary>
    public static TestGame WithFakePass(this TestGame game, Action<JsonObject>? edit = null)
    {
        (game.HasPass, game.Level, game.Date) = (true, Math.Max(game.Level, 22), new DateTime(2027, 1, 6, 9, 0, 0));
        game.Toggles.TryAdd(QiroPassLiveOpConst.FtueKey, false);
        var bundle = Bundle();
        game.Backend.Edit("calendar", calendar =>
        {
            var entry = calendar["events"]!["season-pass"]!;
            entry["fromLevel"] = 1;
            foreach (var run in entry["runs"]!.AsArray())
            {
                foreach (var asset in run!["data"]!["theme"]!["clientAssets"]!.AsArray())
                    asset!["url"] = bundle;
            }

            entry["data"]!["path"] = JsonNode.Parse("""
                {
                  "pointsPerWin": 5,
                  "start": { "free": [{ "type": "basic", "subType": 4, "amount": 1 }], "paid": [{ "type": "basic", "subType": 4, "amount": 100 }] },
                  "missions": [
                    { "points": 10, "free": [{ "type": "basic", "subType": 4, "amount": 2 }], "paid": [{ "type": "basic", "subType": 4, "amount": 200 }] },
                    { "points": 20, "free": [{ "type": "basic", "subType": 4, "amount": 3 }], "paid": [{ "type": "basic", "subType": 4, "amount": 300 }] },
                    { "points": 30, "free": [{ "type": "basic", "subType": 4, "amount": 4 }] }
                  ],
                  "vault": [{ "points": 20, "coins": 50 }, { "points": 20, "coins": 70 }]
                }
                """);
            edit?.Invoke(entry.AsObject());
        });
        return game;
    }

    public static QiroPassLiveOpData? Pass(this TestGame game) => game.Get<IQiroPassEventsManager>().GetMostPriorityEventData();

    /// <summary>Waits for a pop-up of the pass, by its data, and does what its button would.</summary>
    public static void PressPass<TViewData>(this TestGame game) where TViewData : QiroPassViewData
    {
        game.RunUntil(() => Open<TViewData>(game) != null);
        game.Run(0.5);
        Open<TViewData>(game)!.Press();
        game.Run(1);
    }

    public static FakePassPopup? Open<TViewData>(this TestGame game) where TViewData : QiroPassViewData =>
        game.Get<IPopupService>().PopupsContainer?.GetAllBelow<FakePassPopup>().FirstOrDefault(popup => popup is { IsClosed: false, Data: TViewData });

    private static string Bundle()
    {
        var file = Path.Combine(Path.GetTempPath(), $"oravine-pass-{Environment.ProcessId}.bundle");
        if (!File.Exists(file))
        {
            using var archive = ZipFile.Open(file, ZipArchiveMode.Create);
            foreach (var drawing in Directory.GetFiles(ContentFolder.File("backend/themes/pass-orchard"), "*.svg"))
                archive.CreateEntryFromFile(drawing, Path.GetFileName(drawing));
            foreach (var look in Looks)
                Write(archive, look, Template);
            Write(archive, "icon", $"{Template} badge");
            Write(archive, "AreYouSureBanner", $"{Template} banner");
            Write(archive, "OldStoreBanner", $"{Template} banner");
        }

        return new Uri(file).AbsoluteUri;
    }

    private static void Write(ZipArchive archive, string look, string template)
    {
        using var writer = new StreamWriter(archive.CreateEntry($"{look}.look").Open());
        writer.Write($$"""{ "template": "{{template}}" }""");
    }

    [Template(Template)]
    private static SceneObject BuildPopup() => new Element("Pass pop-up") { Content = [new FakePassPopup()] };

    [Template($"{Template} badge")]
    private static SceneObject BuildBadge() => new Button("Pass badge") { Size = new(100), Content = [new FakePassBadge()] };

    [Template($"{Template} banner")]
    private static SceneObject BuildBanner()
    {
        var banner = new FakePassBanner();
        return new Button("Pass banner button", banner.Press) { Size = new(600, 200), Content = [banner] };
    }
}

/// <summary>Stands for every pop-up of the pass, and does what the real ones do without showing it.</summary>
internal sealed class FakePassPopup : PopupViewBase, IQiroPassMainPopupView, IQiroPassOfferPopupView, IQiroPassEventPopupView,
    IPopupDataInitializable<QiroPassMainPopupViewData>, IPopupDataInitializable<QiroPassOfferPopupViewData>, IPopupDataInitializable<QiroPassEventPopupViewData>,
    IPopupDataInitializable<QiroPassPerksPopupViewData>, IPopupDataInitializable<QiroPassVaultPopupViewData>, IPopupDataInitializable<QiroPassEndEventRewardsPopupViewData>
{
    public QiroPassViewData Data { get; private set; } = null!;

    public QiroPassAnalyticsType OpenEventAnalyticsType =>
        Data.Source == QiroPassAnalyticsConst.EventEnd ? QiroPassAnalyticsType.EndPopupOpened : QiroPassAnalyticsType.StartPopupOpened;

    public void Initialize(QiroPassMainPopupViewData data)
    {
        Data = data;
        Subscriptions.Of(this).On(SignalBus.Get<QiroPassOfferRewardsClaimedSignal>(), data.Id, () => SignalBus.Get<QiroPassPurchaseCompleted>().Invoke(data.Id));
        SignalBus.Get<QiroPassLobbyReturnSignal>().Invoke();
        SignalBus.Get<QiroPassRestoreClaimFlowSignal>().Invoke(data.Id);
    }

    public void Initialize(QiroPassOfferPopupViewData data) => Data = data;

    public void Initialize(QiroPassEventPopupViewData data) => Data = data;

    public void Initialize(QiroPassPerksPopupViewData data) => Data = data;

    public void Initialize(QiroPassVaultPopupViewData data) => Data = data;

    public void Initialize(QiroPassEndEventRewardsPopupViewData data) => Data = data;

    public void SetSale() { }

    public void RefreshSale() { }

    public void Press()
    {
        var id = Data.Id;
        switch (Data)
        {
            case QiroPassEventPopupViewData { Source: QiroPassAnalyticsConst.EventEnd }:
                SignalBus.Get<QiroPassEndPopupClosedSignal>().Invoke(id);
                break;
            case QiroPassOfferPopupViewData offer:
                SignalBus.Get<QiroPassOfferPurchaseClickedSignal>().Invoke(id, new(offer.Source, offer.ImpressionSource, Sku: offer.Sale?.Sku ?? offer.OfferInAppData!.Sku, Sale: offer.Sale));
                break;
            case QiroPassPerksPopupViewData:
                SignalBus.Get<QiroPassPerksClaimedSignal>().Invoke(id);
                break;
            case QiroPassVaultPopupViewData { QiroPassRewardsController: { } rewards }:
                rewards.ClaimImmediateRewards(rewards.GetBonusVaultReward(), autoClaimed: true);
                SignalBus.Get<QiroPassBonusVaultPopupClosedSignal>().Invoke(id);
                break;
            case QiroPassEndEventRewardsPopupViewData { QiroPassRewardsController: { } rewards }:
                rewards.GetUnclaimedRewards().FindAll(reward => reward.RewardsData!.Rewards.Exists(item => item is GenericRewardData))
                    .ForEach(reward => rewards.ClaimImmediateRewards(reward, autoClaimed: true));
                SignalBus.Get<QiroPassClaimRewardsPopupClosedSignal>().Invoke(id);
                break;
        }

        Close();
    }
}

internal sealed class FakePassBadge : IconView, IQiroPassIconView
{
    public Task ShowLobbyAnimation() => Task.CompletedTask;

    public Task InitializeBadgeHolder(bool withIntro) => Task.CompletedTask;
}

internal sealed class FakePassBanner : Component, IQiroPassBannerView
{
    private string _eventId = "";

    public IReadOnlyDictionary<string, Sprite>? PerkImages { get; private set; }

    public void Initialize(string eventId, IReadOnlyDictionary<string, Sprite>? perkImages, string failReason, ILogger logger) => (_eventId, PerkImages) = (eventId, perkImages);

    public void Press() => SignalBus.Get<QiroPassShowOfferPopupSignal>().Invoke(_eventId, new("out of space", "fail_are_you_sure_screen"));
}
