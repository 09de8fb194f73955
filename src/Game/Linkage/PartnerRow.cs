namespace Q8206.Cooperation.Linkage;

/// <summary>What can be done about a partner now.</summary>
/// <param name="IsWaiting">Whether the button has a badge, since the other side waits for the player.</param>
public sealed record PartnerAction(string Text, SKColor Colour, Action Act, bool IsWaiting = false);

/// <summary>Another game: its banner, and one or two buttons for what can be done about it now.</summary>
public sealed class PartnerRow : Node
{
    public const float Tall = 232;
    const float Wide = 524, BannerHigh = 132;

    public PartnerRow(MasterCooperationAppliData partner, params IReadOnlyList<PartnerAction> actions)
    {
        Name = $"{partner.Appli}";
        Size = new(Wide, Tall);
        Add(new Drawn(static (sketch, box) => sketch.Piece(box, 14, 1, Palette.Card, drop: 5))).Fill();
        Add(new Image(BannerOf(partner)) { Bounds = new(0, 0, Wide, BannerHigh) });
        float wide = (Wide - 18) / actions.Count;
        foreach (var (i, action) in actions.Index())
        {
            var button = Add(new StampButton(action.Text)
            {
                Name = $"{partner.Appli}{i + 1}", Bounds = new(18 + i * wide, BannerHigh + 12, i * wide + wide, Tall - 10),
            });
            button.SetColor(action.Colour);
            button.SetSE(SeDefine.ButtonOKSmall);
            button.SetClick(action.Act);
            button.Badge.IsActive = action.IsWaiting;
        }
    }

    public static string BannerOf(MasterCooperationAppliData partner) => string.Format(Define.ResourceLoad.CooperationBannerPath, partner.Banner);
}
