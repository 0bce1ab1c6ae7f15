using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile.Rewards;

/// <summary>Takes a new item from where it was presented to the player's picture at the top of the lobby.</summary>
internal static class CosmeticFlight
{
    private const float Seconds = 0.6f;

    // As large as the picture, or as the badge on it.
    private const float EndScale = 0.35f;
    private const float BadgeEndScale = 0.16f;

    private static readonly GenericAtoBConfig Way = new()
    {
        MoveAnimationData = new() { Duration = Seconds, Curve = Curve.EaseInOut() },
        ScaleAnimationData = new() { Duration = Seconds, Curve = Curve.EaseInOut() },
        MovementCurveOffset = new() { Enabled = true, MinPosition = new(60, 0), MaxPosition = new(260, 0), Distance = 1500 },
    };

    /// <summary>Ends when the item has arrived, at once where there is no picture or nothing to show.</summary>
    public static async Task Play(ICosmeticItemConfig item, ICosmeticsService cosmetics, Vector3 from, CancellationToken token)
    {
        var panel = UIContainer.Instance?.CurrencyVisualizerContainer;
        if (panel == null || !panel.TryGetProfileRewardPosition(out var place) || cosmetics.GetAsset(item.Id) is not { } asset)
            return;

        var (piece, flight) = (new AsyncImage("New cosmetic") { Size = new(CosmeticRewardPopupView.ItemSize) }, new GenericAToB());
        piece.Add(flight);
        panel.Owner.Add(piece);
        piece.WorldPosition = from;
        if (await CosmeticAvatarView.For(piece).ShowItemAsync(asset, item.Type) && !piece.IsDestroyed)
            await flight.Play(from, Vector3.One, place, new Vector3(item.Type == CosmeticType.AvatarBadge ? BadgeEndScale : EndScale), Way, token);
        if (!piece.IsDestroyed)
            piece.Destroy();
    }
}
