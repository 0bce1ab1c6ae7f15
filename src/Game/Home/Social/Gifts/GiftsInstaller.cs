namespace Oravine.Game.Home.Social.Gifts;

[RootInstaller]
public sealed class GiftsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GiftsService>().AsInterfaces();
        bind.Single<GiftsDataFetcherService>().AsInterfacesAndSelf();
        bind.Single<GiftsMetricsReporter>();
        bind.Single<GiftsDataModel>().AsInterfacesAndSelf().With("TradingDataModel");
        bind.Single<GiftsState>().AsInterfaces();
    }
}

public static class GiftsConst
{
    public const string ReceivedGiftsTopic = "gifts";
    public const string GiftServiceTopic = "gifts-service";
    public const string SendGiftsAction = "send";
    public const string GetGiftsAction = "getAll";
    public const string AckAction = "ack";
    public const string GiftsErrorTag = "GiftsService";
}
