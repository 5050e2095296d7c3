/*
 * Shows a night's finds under an arc of stars, one for each hour, until the button closes the
 * activity. The nested page does all the drawing in its constructor. The outer class only adds
 * that page and connects its button, since it is the outer activity that has to be closed.
 */
namespace Workshop;

/// <summary>A gift: what was found while the player slept.</summary>
public sealed class SampleGift : Activity
{
    public SampleGift()
    {
        var morning = Add(new Morning());
        morning.TakeButton.OnClick += () => UIService.CloseActivityAsync(this).Forget();
    }

    sealed class Morning : GiftPage
    {
        const int Hours = 12, Found = 14;

        public Morning() : base("Good morning", "night-road", clothTop: 1302, "Take it all")
        {
            for (int hour = 0; hour < Hours; hour++)
            {
                // Spreads the hours from -90 to 90 degrees. Dividing by 11 instead of 12 lets the
                // arc end level with its start: hour 0 has its centre at 110, 590 and hour 11 at
                // 970, 590.
                var (sin, cos) = MathF.SinCos((hour / (Hours - 1f) - 0.5f) * MathF.PI);
                var star = new Image(hour < 8 ? "zodiac/star-gold" : "zodiac/star-off");
                Picture.Add(star.At(540 + 430 * sin - 42, 590 - 320 * cos - 42, 84, 84));
            }
            Picture.Add(Pieces.Text(Styles.OnBattle with { Size = 96 }, "522m", Align.Center).At(240, 400, 600, 120));
            Picture.Add(Pieces.Text(Styles.OnBattleSmall, "on the road while you were away", Align.Center).At(240, 512, 600, 40));
            var cart = Picture.Add(new Image("home/gold-cart").At(236, 700, 660, 544));
            cart.Add(Pieces.Text(Styles.OnBattle with { Size = 60 }, "4.82M", Align.Center).At(180, 318, 330, 84));
            Picture.Add(new FigureImage("hero_101") { Zoom = 1.2f, FacesLeft = true }.At(955, 1210, 10, 10));

            Cloth.Add(Pieces.Text(Styles.Name, "Found on the way").At(24, 28, 600, 44));
            var finds = Cloth.Add(new Grid { Columns = 7, Cell = new(134), Gap = new(12) }.Across(88, 292));
            // The rarity drops a step after every four finds, and the count stays within 1 to 5:
            // find 3 shows 1 + 21 % 5 = 2.
            for (int i = 0; i < Found; i++)
                finds.Add(new ItemCell().Show(Art.Sprite($"icon_pet/{101 + i}"), RarityEnum.epic - i / 4, $"{1 + i * 7 % 5}"));
            finds.PopIn();
        }
    }
}
