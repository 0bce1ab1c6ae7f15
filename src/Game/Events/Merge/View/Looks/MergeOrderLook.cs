namespace Oravine.Game.Events.Merge.View.Looks;

/// <summary>The template of an order: a card with the item that is asked for, or its silhouette on a dark card.</summary>
public static class MergeOrderLook
{
    private const float Side = 150;

    private static readonly Mould Later = new(Color.Hex("#A996EC"), Color.Hex("#9380DC")) { Radius = 34, Lip = 12, LipColor = Color.Hex("#7B68C8") };
    private static readonly Mould Now = Moulds.Card with { Radius = 34, Lip = 12 };

    public static MergeChainOrderView Create()
    {
        var picture = new Picture(name: "Picture") { Inset = new(20, 20, 16, 26), KeepShape = true, IsCropped = true };
        var silhouette = new Picture(name: "Silhouette") { Inset = picture.Inset, KeepShape = true, IsCropped = true, Material = Flat(Palette.Violet) };
        var plate = new Plate(Later, "Card") { Inset = default, Content = [silhouette, picture] };
        var key = new Slot("Key") { Size = new(60), Anchor = Engine.Interface.Side.Top };
        var mark = new MergeOrderMark(plate, Later);
        var order = new Slot("Order") { Size = new(Side), MinSize = new(Side), Content = [plate, key, mark.Parts, mark] };

        void Show(bool isFilled) => (plate.Mould, picture.Active, silhouette.Active, mark.IsFilled) = (isFilled ? Now : Later, isFilled, !isFilled, isFilled);
        var activation = order.Plays(_ => plate.ScaleTo(0.8f, 0.12f).Ease(Ease.InQuad));
        activation.Add(_ => Show(true));
        activation.Add(_ => plate.ScaleTo(1, 0.3f).Ease(Ease.OutBack));
        return order.With(new MergeChainOrderView
        {
            Images = [picture], LowResolutionImages = [silhouette], KeyAnchor = key, ActivateScenario = activation,
            UnlockedScenario = order.Plays(_ => Show(true)), SilhouetteScenario = order.Plays(_ => Show(false)),
        });
    }

    private static Material Flat(Color color)
    {
        var material = new Material("Silhouette");
        material.Properties.Set("_Color1", color);
        return material;
    }
}
