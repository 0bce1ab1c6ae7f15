using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;
using Oravine.Engine.Text;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Tools.Gallery;

/// <summary>Players as others see them: pictures, frames, badges and names.</summary>
internal static class AvatarScenes
{
    [Template("common/avatars")]
    private static SceneObject Avatars()
    {
        QiroApplication.StartServices().Instance<ICosmeticsService>(new Wardrobe());
        return new Slot("Avatars")
        {
            Inset = default,
            Content =
            [
                Scenery.Stretched("backgrounds/lobby-sky"),
                new Panel("Players")
                {
                    Size = new(1010, 1620),
                    Content =
                    [
                        new Column(32)
                        {
                            Dock = Side.Top, Offset = new(0, -200),
                            Content =
                            [
                                new Row(60) { Content = [Avatar(300, 4, 2, "avatar.badge.crown"), Avatar(300, 7, 1, "avatar.badge.star")] },
                                Player(1, "Marlow", 0, 0, null), Player(2, "Pip & Co", 3, 1, "avatar.badge.star"),
                                Player(3, "<b>Tess</b>", 9, 2, "avatar.badge.flame"), Player(4, "The player of this game", 5, 0, null, isLocal: true),
                                Player(5, "An unknown frame", 11, 0, null, frame: "avatar.frame.lost"),
                            ],
                        },
                    ],
                },
            ],
        };
    }

    private static Plate Player(int place, string name, int icon, int frameIndex, string? badge, bool isLocal = false, string? frame = null)
    {
        var text = new Label(name) { Dock = Side.Left, Offset = new(290, 6), Size = new(530, 80), Color = Palette.Plum, Style = Lettering.OneLine(52) with { Align = TextAlign.Left } };
        new PlayerNameStyle().Apply(text, isLocal, frameIndex);
        return new(new(Engine.Graphics.Color.White, isLocal ? Palette.Cream : Palette.Mist) { Radius = 52, LipColor = Palette.Haze, Lip = 12 })
        {
            Size = new(860, 172),
            Content =
            [
                new Label($"{place}") { Dock = Side.Left, Offset = new(26, 6), Size = new(80, 80), Style = Lettering.OneLine(60, FontWeight.Black), Color = Palette.Violet },
                Avatar(132, icon, frameIndex, badge, isLocal, frame).At(Side.Left, 120, 6), text,
            ],
        };
    }

    private static Slot Avatar(float size, int icon, int frameIndex, string? badge, bool isLocal = false, string? frame = null)
    {
        var avatar = ProfileAvatarView.Make(size, out var view);
        view.ShowAvatar(new ResourceAsset($"avatars/{icon}"), frameIndex, isLocal, badge, null, frame);
        return avatar;
    }

    internal sealed class Wardrobe : ICosmeticsService
    {
        private readonly AvatarAssetsBank _bank = SettingsFile.Load<AvatarAssetsBank>(AvatarAssetsBank.Address);

        public string? GetSelectedId(CosmeticType type) => type switch
        {
            CosmeticType.AvatarIcon => "legacy.avatar.5",
            CosmeticType.AvatarFrame => LegacyCosmetics.ConfiguredPremiumFrame,
            _ => "avatar.badge.star",
        };

        public string? GetDisplayId(CosmeticType type, string? selectedId) => selectedId;

        public IAsset? GetAsset(string? id) => LegacyCosmetics.TryGetIcon(id, out var icon) ? new ResourceAsset($"avatars/{icon}")
            : _bank.TryGetPrefab(id, out var prefab) ? new AvatarPrefabAsset(prefab) : null;

        public IAsset? GetPublicAsset(CosmeticType type, string? id) => GetAsset(id);
    }
}
