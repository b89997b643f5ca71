package com.kalvet.brinewake;

import java.security.SecureRandom;
import java.util.Random;

/** The account platform. On a desktop there is one player, whose account is made at his first start and kept. */
public final class PlaydeckHelper {
    private static final String[] NAMES = {
        "Ada", "Bram", "Clara", "Dirk", "Edda", "Finn", "Greta", "Hugo", "Ines", "Jonas", "Kaya", "Lars", "Mara",
        "Nils", "Olga", "Piet", "Rosa", "Sven", "Tilda", "Viggo",
    };
    private static final String[] SURNAMES = {
        "Anchor", "Breeze", "Cutter", "Driftwood", "Ebbtide", "Fairwind", "Gale", "Halyard", "Keel", "Lantern",
        "Mainsail", "Northsea", "Oakrudder", "Pearl", "Reef", "Seabright", "Tideway", "Windrose",
    };

    private PlaydeckHelper() {}

    static void PlaydeckEnter() {
        // The first is the account's secret, the second is what other players see.
        nativePlaydeckLoginComplete(Brinewake.ownID("account"), captain());
    }

    static void PlaydeckChangeUser() {
        PlaydeckEnter();
    }

    static void PlaydeckHideBanner() {}

    static String captain() {
        String captain = Brinewake.reStoreStringToXMLJNI("captain", "");
        if (captain.isEmpty()) {
            Random random = new SecureRandom();
            captain = NAMES[random.nextInt(NAMES.length)] + " " + SURNAMES[random.nextInt(SURNAMES.length)];
            Brinewake.storeStringToXMLJNI("captain", captain);
        }
        return captain;
    }

    static native void nativePlaydeckLoginComplete(String uuid, String userId);
    static native void nativePlaydeckHasLoginOn(String uuid, String userId);
    static native void nativePlaydeckDismissDialog();
    static native void nativePlaydeckLogoutComplete();
    static native void nativePlaydekError();
}
