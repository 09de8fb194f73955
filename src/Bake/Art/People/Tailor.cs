namespace Bake.Art;

/// <summary>
/// Dresses a skeleton after a person's look. N is the limb near the viewer (in the front view the hand with the prop), F the far one.
/// </summary>
sealed class Tailor
{
    readonly Person person;
    readonly Wardrobe.Build build;
    readonly (string Torso, string Sleeve, string Fore) cloth;
    readonly bool side, back;
    // Heights of the joints; x of the limbs. In the front view the near hand is on the viewer's left, in the back view on the right.
    readonly float hip, knee, ankle = -9, neck, shoulder, elbow, wrist, hand;
    readonly (float Near, float Far) arm, leg;
    readonly Rig rig;

    Tailor(Person person, View view)
    {
        this.person = person;
        build = Wardrobe.Builds[person.Build];
        cloth = Wardrobe.Cloth(person.Outfit);
        (side, back) = (view == View.Side, view == View.Back);
        hand = back ? 1 : -1;
        hip = -build.Leg;
        knee = hip + (build.Leg - 8) * .5f;
        neck = hip - build.Torso;
        shoulder = neck + 11;
        elbow = shoulder + build.Torso * .36f;
        wrist = elbow + build.Torso * .32f;
        arm = side ? (-3, 7) : (hand * (build.Shoulder - 1), -hand * (build.Shoulder - 1));
        leg = side ? (-4, 5) : (hand * build.Hem * .44f, -hand * build.Hem * .44f);
        rig = new(new(Bones()), person.Dyes);
    }

    public static Rig Dress(Person person, View view)
    {
        var tailor = new Tailor(person, view);
        if (view == View.Back)
            tailor.DressFromBehind();
        else
            tailor.DressFromBefore();
        return tailor.rig;
    }

    Bone[] Bones()
    {
        var nearHangs = side || hand > 0;
        var farHangs = side || hand < 0;
        return
        [
            new("hips", null, 0, hip), new("torso", "hips", 0, hip), new("head", "torso", side ? 2 : 0, neck + 2),
            new("armN", "torso", arm.Near, shoulder, nearHangs), new("foreN", "armN", arm.Near, elbow, nearHangs),
            new("handN", "foreN", arm.Near, wrist, nearHangs),
            new("prop", "handN", arm.Near, wrist + 3, Upright: true),
            new("armF", "torso", arm.Far, shoulder, farHangs), new("foreF", "armF", arm.Far, elbow, farHangs),
            new("handF", "foreF", arm.Far, wrist, farHangs),
            new("thighN", "hips", leg.Near, hip, nearHangs), new("shinN", "thighN", leg.Near, knee, nearHangs),
            new("footN", "shinN", leg.Near, ankle, nearHangs),
            new("thighF", "hips", leg.Far, hip, farHangs), new("shinF", "thighF", leg.Far, knee, farHangs),
            new("footF", "shinF", leg.Far, ankle, farHangs),
        ];
    }

    void DressFromBefore()
    {
        BackThing();
        HairBehind();
        if (side)
            FarArm();
        Leg("F", leg.Far);
        Leg("N", leg.Near);
        Torso();
        if (!side)
        {
            FarArm();
            Arm("N", arm.Near);
        }
        Head();
        if (side)
            Arm("N", arm.Near);
        PropAndHand();
    }

    void DressFromBehind()
    {
        PropAndHand();
        Leg("N", leg.Near);
        Leg("F", leg.Far);
        Arm("N", arm.Near);
        FarArm();
        Torso();
        BackThing();
        HeadFromBehind();
    }

    void FarArm()
    {
        Hand("F", arm.Far);
        Arm("F", arm.Far);
    }

    void Arm(string which, float x)
    {
        rig.Add("fore" + which, $"{cloth.Fore} {build.Limb - 1.5f} M{x} {elbow} {x} {wrist - 2}");
        rig.Add("arm" + which, $"{cloth.Sleeve} {build.Limb} M{x} {shoulder} {x} {elbow}");
    }

    void Hand(string which, float x) => rig.Add("hand" + which, $"skin O{x} {wrist + 3.5f} {build.Limb * .54f}");

    void Leg(string which, float x)
    {
        var width = build.Limb + (side ? 2.5f : 2);
        var toe = side ? 1 : which == "N" ? hand : -hand;
        rig.Add("foot" + which, side ? "shoe R-8 -1 -9 -9 -4 -13 5 -12 14 -8 17 -2 12 0" : "shoe R-8 0 -9 -8 -5 -13 5 -13 11 -7 11 0", x, 0, toe);
        rig.Add("shin" + which, $"bottom {width - 2} M{x} {knee} {x} {ankle - 3}");
        rig.Add("thigh" + which, $"bottom {width} M{x} {hip + 2} {x} {knee}");
    }

    void Torso()
    {
        var (tall, broad, wide) = (build.Torso / 60, build.Shoulder / 25, side ? .86f : 1);
        rig.Add("torso", $"skin B-7.5 {neck - 6} 15 16 4");
        rig.Add("torso", Wardrobe.Clothes.GetValueOrDefault(person.Outfit + " below"), 0, neck, build.Hem / 22 * (side ? .84f : 1), tall);
        var (hem, waist, chest, collar) = (hip + 5, hip - build.Torso * .38f, neck + 15, neck + 3);
        var belly = person.Build == "round" && side ? 5 : 0;
        rig.Add("torso",
            $"{cloth.Torso} R0 {hem} {build.Hem * wide} {hem - 1} {build.Waist * wide + belly} {waist} {(build.Shoulder + 1) * wide} {chest} {(build.Shoulder - 6) * wide} {collar} 0 {neck} " +
            $"{(6 - build.Shoulder) * wide} {collar} {-(build.Shoulder + 1) * wide} {chest} {-build.Waist * wide} {waist} {-build.Hem * wide} {hem - 1}");
        if (back)
            rig.Add("torso", Wardrobe.Clothes.GetValueOrDefault(person.Outfit + " behind"), 0, neck, broad, tall);
        else
            rig.Add("torso", Wardrobe.Clothes[person.Outfit], side ? 7 : 0, neck, broad * (side ? .84f : 1), tall);
    }

    void BackThing()
    {
        if (person.Back != null)
            rig.Add("torso", Wardrobe.Backs[person.Back], side ? -8 : 0, neck, side ? .8f : back ? 1 : -1);
    }

    void PropAndHand()
    {
        if (person.Prop != null && side && !Wardrobe.StaysLevel(person.Prop))
        {
            // Held lower and further out, or it would cover the chins of small people.
            var size = .9f * MathF.Min(1, build.Torso / 58);
            rig.Add("prop", Wardrobe.Props[person.Prop], arm.Near + 5, wrist + 13, size, size, own: true);
        }
        else if (person.Prop != null)
        {
            rig.Add("prop", Wardrobe.Props[person.Prop], arm.Near, wrist + 3, side ? 1 : hand, own: true);
        }
        Hand("N", arm.Near);
    }

    void Head()
    {
        var (x, y) = (side ? 2f : 0, neck + 3);
        // In the side view the face moves forward and narrows.
        var (turn, narrow) = side ? (10.5f, .87f) : (0, 1);
        var covered = person.Worn.Contains("hood");
        var wisps = person.Hair == "wisps";
        if (!covered)
            rig.Add("head", side ? "skin O36 -27 3 6" : "skin both O36 -28 6.5 8", x, y);
        rig.Add("head", Wardrobe.Heads[person.Head], x, y);
        foreach (var extra in person.Extra.Where(Wardrobe.LiesUnderEyes))
            rig.Add("head", Wardrobe.Extras[extra], x + (extra == "beard" ? turn * .4f : turn), y, narrow);
        rig.Add("head", Wardrobe.Noses[person.Nose], x + turn * 1.5f, y);
        rig.Add("head", Wardrobe.Mouths[person.Mouth], x + turn * 1.1f, y, narrow);
        rig.Add("head", Wardrobe.Eyes[person.Eyes], x + turn, y, narrow);
        if (side)
        {
            var coversEars = Wardrobe.CoversEars(person.Hair);
            rig.Add("head", Wardrobe.Hair.GetValueOrDefault(person.Hair + " temple")
                ?? Wardrobe.Hair[coversEars ? "long temple" : "usual temple"], x, y);
            if (!coversEars && !covered)
                rig.Add("head", "skin O-19 -26 6.5 8;.skin- 2.4 R-21 -29 -17 -27 -20 -23", x, y);
        }
        if (!side || !wisps)
            rig.Add("head", Wardrobe.Hair[person.Hair], x + (side ? 2.5f : 0), y, side ? .97f : 1);
        rig.Add("head", Wardrobe.Brows[person.Brows], x + turn, y, narrow);
        foreach (var extra in person.Extra.Where(e => !Wardrobe.LiesUnderEyes(e)))
            rig.Add("head", Wardrobe.Extras[extra], x + turn, y, narrow);
        foreach (var hat in person.Worn)
        {
            rig.Add("head", Wardrobe.Hats.GetValueOrDefault(hat), x + (side ? 2 : 0), y);
            rig.Add("head", Wardrobe.Hats.GetValueOrDefault(hat + " front"), x + (side ? 5 : 0), y);
        }
    }

    void HairBehind()
    {
        foreach (var drawing in person.Worn.Select(hat =>
            Wardrobe.Hats.GetValueOrDefault(hat + " behind")).Prepend(Wardrobe.Hair.GetValueOrDefault(person.Hair + " behind")))
            rig.Add("head", drawing, side ? -3 : 0, neck + 3);
    }

    void HeadFromBehind()
    {
        var y = neck + 3;
        rig.Add("head", Wardrobe.Heads[person.Head], 0, y);
        rig.Add("head", "skin both O36 -28 6 8", 0, y);
        rig.Add("head", Wardrobe.Hair.GetValueOrDefault(person.Hair + " nape") ?? Wardrobe.Hair["usual nape"], 0, y);
        foreach (var hat in person.Worn)
            rig.Add("head", Wardrobe.Hats.GetValueOrDefault(hat), 0, y, -1);
    }
}
