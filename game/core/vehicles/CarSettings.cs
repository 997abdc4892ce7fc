using Hurtle.Services;
using Tumble.Drawing;
using Utils.Socials;

namespace Hurtle;

public sealed partial class NewCarCounterManager
{
    /// <summary>One vehicle of the roster. Its name is what it is known by.</summary>
    public sealed class CarSettings
    {
        /// <summary>The name of the vehicle's template in "Cars/".</summary>
        public string name = "";

        /// <summary>Key of the name that players read.</summary>
        public string displayNameKey = "";
        public Picture? sprite;

        /// <summary>A factor on the vehicle's boost, which the list's bar for speed shows.</summary>
        public float speedMultiplier = 1;

        /// <summary>What the list's bar for weight shows.</summary>
        public float weight = 1000;

        /// <summary>The vehicle is wide, so cameras keep their distance.</summary>
        public bool itsWideVehicle;

        /// <summary>The vehicle's kind: 0, 1 and 5 are ordinary, all else is special.</summary>
        public int specialCode;

        /// <summary>Special vehicles may earn more.</summary>
        public bool addMoreCoins;

        /// <summary>A factor on how long the vehicle's boost lasts.</summary>
        public float addMoreBoostFactor = 1;

        /// <summary>The network, or the sibling game, that it belongs to.</summary>
        public SocialTypeEnum socialType = SocialTypeEnum.NONE;
        public DisplayAppEnumType crossPromoType = DisplayAppEnumType.NONE;

        /// <summary>The order by levels has placed it.</summary>
        [NotStored] public bool wasFound;

        public bool ItsSocial => socialType != SocialTypeEnum.NONE;
        public bool ItsCrossPromo => crossPromoType != DisplayAppEnumType.NONE;

        /// <summary>Whether the list offers it: its network, or its game, can be visited.</summary>
        public bool IsSocialAvailable => ItsSocial && !PomkPluginsBinding.isInReview && SocialController.Instance?.GetButtonState(socialType) == true;
        public bool IsCrossPromoAvailable => ItsCrossPromo && !PomkPluginsBinding.isInReview && DisplayAppCrossPromo.IsUrlIconAvailable(crossPromoType);

        public bool ItsSpecial => ItsSocial || ItsCrossPromo || specialCode is not (0 or 1 or 5);
        public bool CanAddMoreBoost => addMoreBoostFactor > 1.005f;

        public override bool Equals(object? other) => other is CarSettings car && car.name == name;
        public override int GetHashCode() => name.GetHashCode(StringComparison.Ordinal);
    }
}
