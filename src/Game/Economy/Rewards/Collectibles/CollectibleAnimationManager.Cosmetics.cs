using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Economy.Rewards.Collectibles;

// A new avatar, frame or badge flies to the player's picture.
public sealed partial class CollectibleAnimationManager
{
    /// <summary>Ends when the item has arrived; at once where there is no profile button or nothing to show.</summary>
    public async Task PlayCosmeticRewardAsync(ICosmeticItemConfig item, CancellationToken cancellationToken)
    {
        if (cancellationToken.IsCancellationRequested || Panel?.TryGetProfileRewardPosition(out _) != true
            || QiroApplication.RootContainer.Resolve<ICosmeticsService>().GetAsset(item.Id) is not { } asset)
            return;

        var piece = new CosmeticCollectible { Name = "CosmeticRewardCollectible", Alpha = 0, Scale = Vector3.Zero };
        Sky.Add(piece);
        using var cancellation = cancellationToken.Register(Remove);
        try
        {
            if (!await CosmeticAvatarView.For(piece.Image).ShowItemAsync(asset, item.Type) || cancellationToken.IsCancellationRequested
                || piece.IsDestroyed || Panel is not { } panel || !panel.TryGetProfileRewardPosition(out var button))
                return;

            var gift = new DynamicCurrencyGiftData(1, 0, GiftType.DynamicCurrency, item.Id);
            Fly(piece, new(gift, showAmountText: false, useLocalSize: false)
            {
                screenPositionStart = CurrencyAnchor.Position, screenPositionEnd = button, targetWorldSize = new(CurrencyAnchor.Width), positionsInitialized = true,
            }, delay: 0);
            await piece.WaitForAnimationAsync();
        }
        finally
        {
            Remove();
        }

        void Remove()
        {
            if (!piece.IsDestroyed)
                piece.Destroy();
        }
    }

    private sealed class CosmeticCollectible : CollectibleController
    {
        public CosmeticCollectible()
        {
            Picture.Active = false;
            Add(Image);
        }

        public AsyncImage Image { get; } = new("New cosmetic") { Inset = default };

        protected override void Show(GiftData gift) => CloseAmountText();
    }
}
